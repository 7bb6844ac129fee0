import type { BinEntry } from "../../core/records/access.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { otherSideOf } from "../../core/values/transferSides.ts";
import type { Books } from "../storeList.ts";
import { binKinds, isBinKind } from "./binKinds.ts";
import { recordsIn } from "./binned.ts";
import { type Posting, refuse } from "./posting.ts";

/** Puts back what an entry of the recycle bin holds. */
export function restoreFromBin(books: Books, entryId: string): Posting {
  const entry = findRecord(books.bin, entryId);
  if (!entry) return refuse("العنصر ده مش موجود في السلة.");
  const { kind, label, p } = entry;
  const changes: Partial<Books> | string = isBinKind(kind)
    ? binKinds[kind].putBack(books, p as never)
    : "نوع غير معروف.";
  if (typeof changes === "string") return refuse(changes);
  // An item that came along needs no entry of its own any more, nor does the other side of a transfer.
  const otherSides = recordsIn(entry).map((line) => otherSideOf(line.id));
  const isBack = (other: BinEntry) =>
    other.kind === "item"
      ? changes.items && findRecord(changes.items, (other.p.it as StockItem).id)
      : other.kind === kind && recordsIn(other).some(({ id }) => otherSides.includes(id));
  const bin = books.bin.filter((other) => other !== entry && !isBack(other));
  return {
    ok: true,
    changes: { ...changes, bin },
    log: `استرجاع من سلة المحذوفات: ${label}`,
    audit: { kind: "restore", what: `استرجاع: ${label}`, why: "استرجاع من السلة" },
    message: `تم الاسترجاع: ${label}`,
  };
}
