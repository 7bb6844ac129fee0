import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { moneyText } from "../../core/values/currencies.ts";
import type { StockTarget } from "../../inventory/stockTarget.ts";

/** One found thing, in the searches of the menu, the header and the books, and in the answers to questions. */
export interface FindHit {
  /** Unique within its list. */
  key: string;
  title: Pieces;
  small: Pieces;
  /** Stands apart at the end of the line. */
  amount?: Pieces;
  target: HitTarget;
  icon?: HitIcon;
}

export interface HitIcon {
  n: string;
  tone?: "g" | "b" | "o" | "p";
}

/** A party's account, or a section with a place in it: a path for `walkToElement`, or what the inventory shows. */
export type HitTarget =
  | { party: string }
  | { section: SectionId; path?: string; stock?: StockTarget };

/** A line of text. Each piece is translated by itself; a name stays as it was written. */
export type Pieces = readonly (string | { name: string } | { sum: number; cur: string })[];

/** Under a heading. */
export interface HitGroup {
  title: string;
  hits: FindHit[];
}

export const name = (text: string) => ({ name: text });
export const money = (sum: number, cur: string) => ({ sum, cur });

/** Joined by dots; what is empty is left out. */
export const dotted = (...parts: readonly Pieces[]): Pieces =>
  parts
    .filter((part) => piecesText(part) !== "")
    .flatMap((part, i) => (i > 0 ? [" · ", ...part] : part));

/** As it reads on an Arabic screen. */
export const piecesText = (pieces: Pieces) =>
  pieces
    .map((piece) => {
      if (typeof piece === "string") return piece;
      return "name" in piece ? piece.name : moneyText(piece.sum, piece.cur);
    })
    .join("");

export const partyKind = ({ k }: Pick<Party, "k">) => (k === "s" ? "مورد" : "عميل");

/** 1,250 ج عليه */
export function balancePieces(party: Party): Pieces {
  const balance = partyBalance(party);
  const amount = money(balance, party.cur);
  return balance === 0 ? [amount] : [amount, " ", balance > 0 ? "عليه" : "له"];
}
