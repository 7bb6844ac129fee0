import type { ImportRow } from "../core/records/imports.ts";

type Sides = Pick<ImportRow, "qi" | "qo" | "db" | "cr">;

/** The row without amounts below zero: a debit of -500 is a credit of 500, for ageing knows no negative debits. */
export function withPlainSides<Row extends Sides>(row: Row): Row {
  const { qi, qo, db, cr } = row;
  if (qi >= 0 && qo >= 0 && db >= 0 && cr >= 0) return row;
  const [plainIn, plainOut] = plain(qi, qo);
  const [plainDebit, plainCredit] = plain(db, cr);
  return { ...row, qi: plainIn, qo: plainOut, db: plainDebit, cr: plainCredit };
}

const plain = (one: number, other: number): [number, number] => [
  Math.max(one, 0) + Math.max(-other, 0),
  Math.max(other, 0) + Math.max(-one, 0),
];
