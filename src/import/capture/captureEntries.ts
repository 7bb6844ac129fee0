import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { plainCell } from "../readers/cellAmount.ts";
import { type CaptureLine, isFilled, lineAmount } from "./captureLines.ts";

export type PaperKind = "inv" | "out";

/** A paper as it is posted: the side follows the account, its kind only the texts. */
export interface PostedPaper {
  kind: PaperKind;
  d: string;
  no: string;
  lines: readonly CaptureLine[];
  /** Total of the paper, for one without lines. */
  total: string;
  isSupplier: boolean;
}

const kindWords: Record<PaperKind, string> = { inv: "فاتورة", out: "سند صرف بضاعة" };

type Line = Omit<LedgerEntry, "id" | "ts">;

export function captureEntries(paper: PostedPaper): Line[] {
  const { kind, no, lines, total, isSupplier } = paper;
  const d = paper.d.trim();
  const base = no.trim() ? `${kindWords[kind]} رقم ${no.trim()}` : kindWords[kind];
  const entry = (t: string, amount: number, quantity: number, p: number): Line => ({
    d,
    t,
    db: isSupplier ? 0 : amount,
    cr: isSupplier ? amount : 0,
    qi: isSupplier ? quantity : 0,
    qo: isSupplier ? 0 : quantity,
    p,
  });
  const filled = lines.filter(isFilled);
  if (filled.length === 0) return [entry(base, typedAmount(total), 0, 0)];
  return filled.map((line) => {
    const name = line.n.trim();
    const text = name ? `${base} - ${name}` : base;
    return entry(text, lineAmount(line), typedAmount(line.q), typedAmount(line.p));
  });
}

/** A warning only: a number that begins a longer one is found too. */
export function hasNumber({ e }: Party, no: string): boolean {
  const number = plainCell(no);
  return number !== "" && e.some(({ t }) => plainCell(t).includes(`رقم ${number}`));
}
