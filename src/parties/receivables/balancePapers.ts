/*
 * Lays out balance groups as a statement, once as a translated document for paper and once as a
 * grid of cells. Both builders take the same kind of stamp, which fixes the number, the time and
 * the day used for the last movements. Labels of the document go through the translation, while
 * party names and the statement number are put in unchanged. The grid keeps its Arabic labels and
 * leaves amounts as numbers.
 */
import { appDisplayName } from "../../core/appInfo.ts";
import { companyLine } from "../../core/forms/company.ts";
import type { LangPrefs } from "../../core/language/langPrefs.ts";
import { translateFor } from "../../core/language/translate.ts";
import type { Cell } from "../../core/paper/csv.ts";
import type { PrintBlock, PrintDocument } from "../../core/paper/printDocument.ts";
import { signatureCaptions } from "../../core/paper/signatureCaptions.ts";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { formatClockTime, formatDayDate, startOfDay } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { type BalanceFilter, type BalanceGroup, lastMovement } from "./balanceGroups.ts";

export const statementTitle = "كشف المستحقات";
/**
 * The order binds both builders: rows, foot and the six widths in groupBlocks follow it by
 * position. Those widths add up to 1, so a new column needs a share taken from the others.
 */
export const balanceColumns = ["م", "الاسم", "النوع", "مستحق لنا", "مستحق علينا", "آخر حركة"];

const sideLabels: Record<BalanceFilter["side"], string> = {
  all: "العملاء والموردين",
  c: "العملاء",
  s: "الموردين",
};

/** Number, time and subject of a statement: 21/12/2026 14:05 gives ك-20261221-1405. */
export function statementStamp(side: BalanceFilter["side"], now = new Date()) {
  // The number depends on this format: split at the slashes and reversed, 21/12/2026 becomes
  // 20261221. The time loses its first colon, so it has to be hours and minutes without seconds.
  const day = formatDayDate(now.getTime());
  const clock = formatClockTime(now.getTime());
  return {
    // No phrases: a number
    no: `ك-${day.split("/").reverse().join("")}-${clock.replace(":", "")}`,
    time: `${day} ${clock}`,
    side: sideLabels[side],
    day: startOfDay(now).getTime(),
  };
}

export type StatementStamp = ReturnType<typeof statementStamp>;

/**
 * Any k other than "s" reads as a customer.
 */
export const kindWord = ({ k }: Party) => (k === "s" ? "مورد" : "عميل");

/**
 * The day should be the stamp's, so that one statement uses one day for all its rows. The test
 * against null lets a time of 0 still print as a date.
 */
export function lastMovementText(party: Party, day: number): string {
  const time = lastMovement(party, day);
  return time === null ? "-" : formatDayDate(time);
}

/**
 * A net of exactly zero is labelled as ours, as it is in the grid.
 */
export const netLabel = ({ net }: BalanceGroup) => `الصافي (${net >= 0 ? "لنا" : "علينا"})`;

const groupTitle = ({ cur, parties }: BalanceGroup) => `العملة: ${cur} (${parties.length} حساب)`;

export function balanceDocument(
  groups: readonly BalanceGroup[],
  stamp: StatementStamp,
  language: LangPrefs["doc"],
): PrintDocument {
  // Binds the language once, so the block builders need no knowledge of it.
  const say: Say = (text) => translateFor(language, text);
  const [accountant, otherParty] = signatureCaptions;
  return {
    lg: language,
    title: say(statementTitle),
    meta: [`${say("رقم الكشف")}: ${stamp.no}`, `${say("التاريخ")}: ${stamp.time}`, say(stamp.side)],
    blocks: groups.flatMap((group) => groupBlocks(group, stamp.day, say)),
    sign: [say(accountant), say(otherParty)],
  };
}

type Say = (text: string) => string;

/**
 * Gives two blocks for a currency, the table and then its sums; balanceDocument flattens them into
 * one list in that order.
 */
function groupBlocks(group: BalanceGroup, day: number, say: Say): PrintBlock[] {
  const { cur, parties, toUs, byUs, net } = group;
  // The amount is translated along with its label, because no Arabic letter may remain in the sums
  // of an English paper.
  const sum = (label: string, amount: number) => [say(label), say(moneyText(amount, cur))] as const;
  return [
    {
      k: "table",
      title: say(groupTitle(group)),
      // Alone, this letter is also the afternoon.
      head: balanceColumns.map((title) => (title === "م" ? "#" : say(title))),
      w: [0.07, 0.35, 0.1, 0.16, 0.16, 0.16],
      rows: parties.map((party, i) => {
        // A zero balance, listed when closed accounts are included, leaves both amount columns
        // empty.
        const balance = partyBalance(party);
        return [
          String(i + 1),
          party.name,
          say(kindWord(party)),
          balance > 0 ? formatMoney(balance) : "",
          balance < 0 ? formatMoney(balance) : "",
          lastMovementText(party, day),
        ];
      }),
      foot: ["", say("الإجمالي"), "", formatMoney(toUs), formatMoney(byUs), ""],
    },
    {
      k: "kv",
      items: [
        sum("إجمالي مستحق لنا", toUs),
        sum("إجمالي مستحق علينا", byUs),
        sum(netLabel(group), net),
      ],
      strong: true,
    },
  ];
}

/** Row numbers and amounts stay numbers, to be reckoned with. */
export function balanceGrid(groups: readonly BalanceGroup[], stamp: StatementStamp): Cell[][] {
  // An empty company line adds no row, so the rows below don't have a fixed index.
  const company = companyLine();
  return [
    [appDisplayName],
    ...(company ? [[company]] : []),
    [statementTitle],
    [`رقم الكشف: ${stamp.no}`, `التاريخ: ${stamp.time}`, stamp.side],
    [],
    ...groups.flatMap(({ cur, parties, toUs, byUs, net }) => [
      [`العملة: ${cur}`],
      balanceColumns,
      ...parties.map((party, i) => {
        // The sign picks the column and is then dropped: -250.25 leaves the first empty and puts
        // 250.25 in the second.
        const balance = partyBalance(party);
        return [
          i + 1,
          party.name,
          kindWord(party),
          balance > 0 ? balance : "",
          balance < 0 ? -balance : "",
          lastMovementText(party, stamp.day),
        ];
      }),
      ["", "الإجمالي", "", toUs, byUs, ""],
      ["", "الصافي", "", net >= 0 ? net : "", net < 0 ? -net : "", net >= 0 ? "لنا" : "علينا"],
      [],
    ]),
  ];
}
