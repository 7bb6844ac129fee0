import { aiNumberText } from "../../core/ai/aiNumberText.ts";
import { callGemini } from "../../core/ai/gemini.ts";
import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { imageToJpegBase64 } from "../../core/ai/imageToJpegBase64.ts";
import type { Party } from "../../core/records/party.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { withinTime } from "../../core/withinTime.ts";
import { answerNotes, answerText, fieldsOf, photoTimeMs } from "../aiReading.ts";
import { plainCell } from "../readers/cellAmount.ts";
import { cellDate } from "../readers/cellDate.ts";
import { cutText } from "../readingNotes.ts";
import type { CaptureLine } from "./captureLines.ts";
import type { CaptureReading } from "./capturePlan.ts";
import { guessInvoiceFields } from "./guessInvoiceFields.ts";
import { prepareImageForOcr } from "./prepareImageForOcr.ts";
import { recognizeInvoiceText } from "./recognizeInvoiceText.ts";

/** A paper as it was read, before anybody looked at it. */
export interface PaperReading extends CaptureReading {
  /** What the reader gave, to look into. */
  raw: string;
  /** Numbers to choose the total from. */
  nums: number[];
}

export const maxPhotos = 6;

interface Page {
  party: string;
  date: string;
  number: string;
  total: string;
  items: CaptureLine[];
}

function pageOf(answer: unknown): Page {
  const { party, date, number, total, items } = fieldsOf(answer);
  return {
    party: answerText(party),
    date: cellDate(answerText(date)),
    number: plainCell(answerText(number)),
    total: aiNumberText(total),
    items: (Array.isArray(items) ? items : []).map((item: unknown) => {
      const line = fieldsOf(item);
      return {
        n: answerText(line.name),
        q: aiNumberText(line.qty),
        p: aiNumberText(line.price),
        t: aiNumberText(line.total),
      };
    }),
  };
}

async function askAboutPhoto(photo: Blob, key: GeminiKey, signal: AbortSignal): Promise<unknown> {
  const { url, b64 } = await imageToJpegBase64(photo);
  URL.revokeObjectURL(url);
  return withinTime(photoTimeMs, (end) => callGemini(b64, key, undefined, end), signal);
}

/**
 * Up to six photos as one paper: lines are joined, and what the first page lacks comes from the others. Only a first
 * page that can't be read fails.
 */
export async function readWithAi(
  photos: readonly Blob[],
  key: GeminiKey,
  signal: AbortSignal,
): Promise<PaperReading> {
  if (!key.k.trim()) throw new Error("missing_key");
  const first = await askAboutPhoto(photos[0]!, key, signal);
  const { type, currency, payment, notes } = fieldsOf(first);
  let paper = pageOf(first);
  const pages: string[] = [];
  for (const [index, photo] of photos.slice(1, maxPhotos).entries()) {
    const answer = await askAboutPhoto(photo, key, signal).catch(() => undefined);
    signal.throwIfAborted();
    pages.push(answer ? `صفحة ${index + 2} اتقرت.` : `صفحة ${index + 2} ما اتقرتش.`);
    if (answer) paper = joined(paper, pageOf(answer));
  }
  if (photos.length > maxPhotos) pages.push(`${cutText("photo", maxPhotos, photos.length)}.`);
  return {
    rtype: answerText(type),
    pay: answerText(payment).toLowerCase(),
    name: paper.party,
    cur: answerText(currency).toUpperCase(),
    items: paper.items,
    tot: paper.total,
    notes: [answerNotes(notes), ...pages].filter(Boolean).join(" "),
    no: paper.number,
    d: paper.date,
    raw: JSON.stringify(first, null, 1),
    nums: [],
  };
}

const joined = (paper: Page, next: Page): Page => ({
  party: paper.party || next.party,
  date: paper.date || next.date,
  number: paper.number || next.number,
  total: Number(paper.total) ? paper.total : next.total,
  items: [...paper.items, ...next.items],
});

const numberText = (value: number) => (value ? String(value) : "");

/** The first photo without any network. A guess at its figures, for printed papers. */
export async function readOnDevice(
  photo: Blob,
  parties: readonly Party[],
  onProgress: (share: number) => void,
): Promise<PaperReading> {
  const raw = await recognizeInvoiceText(await prepareImageForOcr(photo), onProgress);
  const { total, stated, qty, price, date, no, party, nums } = guessInvoiceFields(raw, parties);
  const line = { n: "", q: numberText(qty), p: numberText(price), t: numberText(total) };
  return {
    rtype: "",
    pay: "",
    name: findRecord(parties, party)?.name ?? "",
    cur: "",
    items: total || qty ? [line] : [],
    tot: numberText(stated || total),
    notes: "قراءة بدون إنترنت: مناسبة للمطبوع فقط، وراجع كل رقم.",
    no,
    d: cellDate(date),
    raw,
    nums,
  };
}
