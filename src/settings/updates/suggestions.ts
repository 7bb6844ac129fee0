import { isRecord } from "../../core/records/complete.ts";
import type { DevSuggestion, DevSuggestions } from "../../core/records/suggestions.ts";
import type { NewId } from "../../core/values/ids.ts";
import { suggestionKind, suggestionKindLabels } from "./suggestionKinds.ts";

export const noSuggestions: DevSuggestions = { items: [], note: "" };

// No phrases: the model reads it.
const task =
  "أنت مستشار منتجات لبرنامج حسابات بالعربي (المصري) لتاجر صغير. البرنامج فيه: فواتير وسندات، عملاء وموردين، مخزون، خزينة، شيكات، مطبوعات وملصقات، ضرايب استرشادية، ونقل. اقترح لحد 5 تحسينات جديدة وعملية تفيد صاحب نشاط صغير في مصر، على أساس الاتجاهات العامة في برامج الحسابات. ممنوع تخترع أرقام أو نسب قانونية أو أسعار. اكتب بعربي مصري بسيط. ";

// No phrases: the model reads it.
const answerForm =
  'رجّع JSON فقط بالشكل {"ideas":[{"t":"عنوان قصير","why":"السبب في جملة","k":"template|report|setting|feature"}]}';

/** All that is sent. */
export function ideasPrompt(note: string): string {
  const wish = note.trim();
  // No phrases: the model reads it.
  const wishText = wish && `ملاحظة من صاحب النشاط: ${wish}. `;
  return task + wishText + answerForm;
}

/** Of the first five ideas of an answer those that nobody has seen yet, dismissed ones included. */
export function newIdeas(
  answer: unknown,
  known: readonly DevSuggestion[],
  newId: NewId,
  now: number,
): DevSuggestion[] {
  const ideas = isRecord(answer) && Array.isArray(answer.ideas) ? (answer.ideas as unknown[]) : [];
  const knownTitles = new Set(known.map(({ t }) => t));
  return ideas.slice(0, 5).flatMap((idea) => {
    const title = isRecord(idea) && typeof idea.t === "string" ? idea.t.trim() : "";
    if (!isRecord(idea) || !title || knownTitles.has(title.slice(0, 120))) return [];
    const why = typeof idea.why === "string" ? idea.why.slice(0, 240) : "";
    const k = suggestionKind(String(idea.k));
    return [{ id: newId("sg"), t: title.slice(0, 120), why, k, at: now, s: "new" }];
  });
}

/** For the makers, who read Arabic. */
export function approvedListText(items: readonly DevSuggestion[]): string {
  const lines = items
    .filter(({ s }) => s === "ok")
    .map(({ t, why, k }, index) => {
      const kind = suggestionKindLabels[suggestionKind(k)];
      return `${index + 1}. [${kind}] ${t}${why && ` - ${why}`}`;
    });
  // No phrases: the makers read it.
  const title = "طلبات تطوير موافق عليها من طبريكسو";
  return [title, ...lines].join("\n");
}
