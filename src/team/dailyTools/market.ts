/*
 * Builds the question that has the AI compare the owner's market notes, and turns a filled-in form
 * into a watch rule that starts switched off.
 */
import type { MarketNote, WatchRule } from "../../core/records/dailyTools.ts";
import type { Question } from "./useAskForText.ts";

export const marketNoteKinds = ["منافس", "سوق", "فرصة", "عرض استثماري"];

/**
 * Nothing is sorted here: the first twenty notes in the order of the caller enter the question,
 * and later ones are left out.
 */
const comparedNotes = 20;

export const compareQuestion = (notes: readonly MarketNote[]): Question => [
  "Based ONLY on the owner's notes about competitors and the market, write a short Egyptian-Arabic comparison with 3 observations and 2 questions that the owner should check. Add no facts, prices or numbers that are not in the notes.",
  notes
    .slice(0, comparedNotes)
    .map(({ k, t, note }) => `${k}: ${t} - ${note}`)
    .join("\n"),
];

export const watchKinds = [
  "أسعار منتج",
  "وظايف جديدة",
  "أخبار وترندات",
  "موقع أو مقالات",
  "منافس",
  "مشروع أو ميعاد",
];
export const watchFrequencies = ["يومي", "أسبوعي"];

export type WatchForm = Pick<WatchRule, "k" | "q" | "fq" | "th">;

export const newWatchRule = ({ k, q, fq, th }: WatchForm, id: string): WatchRule => ({
  id,
  k,
  q: q.trim(),
  fq,
  ch: "داخل البرنامج",
  th,
  on: false,
});
