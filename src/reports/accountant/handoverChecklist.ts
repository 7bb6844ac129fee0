import { verifyActivityChain } from "../../core/access/activityLog.ts";
import type { ActivityEntry } from "../../core/records/access.ts";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import type { PackData } from "./pack.ts";

export interface ChecklistRow {
  ok: boolean;
  label: string;
  detail: string;
}

/** What to look at before the books are handed over: all of them, in every currency and period. */
export function handoverChecklist(
  { co, parties, docs, acts }: Pick<PackData, "co" | "parties" | "docs" | "acts">,
  today: number,
): ChecklistRow[] {
  const counted = (count: number, label: string, detail: string): ChecklistRow => ({
    ok: count === 0,
    label,
    detail: count === 0 ? "" : `${count} ${detail}`,
  });
  const tax = co.tax.trim();
  const customers = parties.filter(({ k }) => k !== "s");
  const suppliers = parties.filter(({ k }) => k === "s");
  return [
    {
      ok: tax !== "",
      label: "رقم التسجيل الضريبي للشركة مكتوب في الإعدادات",
      detail: tax ? co.tax : "مش مكتوب",
    },
    counted(
      sumBy(parties, (party) => unclearDates(party, today).unreadable),
      "كل حركات الحسابات ليها تاريخ مفهوم",
      "حركة تاريخها مش مفهوم وهتطلع برّه الفترة",
    ),
    counted(
      sumBy(parties, (party) => unclearDates(party, today).guessed),
      "كل حركات الحسابات تاريخها فيه السنة",
      "حركة مكتوب تاريخها يوم/شهر من غير سنة، والتطبيق بيحسبها على السنة الحالية أو اللي قبلها. راجعها",
    ),
    counted(
      docs.filter(({ kind, vr }) => (kind === "inv" || kind === "pinv") && !(vr > 0)).length,
      "كل الفواتير عليها نسبة ضريبة",
      "فاتورة نسبة الضريبة عليها صفر. لو دي فواتير بدون ضريبة عادي، غير كده راجعها",
    ),
    counted(
      customers.filter((party) => partyBalance(party) < -0.005).length,
      "مفيش عميل رصيده دائن (إحنا اللي عليه له)",
      "عميل رصيده بالسالب. غالبًا دفعة زيادة أو فاتورة ناقصة",
    ),
    counted(
      suppliers.filter((party) => partyBalance(party) > 0.005).length,
      "مفيش مورد رصيده مدين (هو اللي علينا له بالسالب)",
      "مورد رصيده مدين. راجعهم",
    ),
    logRow(acts),
  ];
}

/** How many entries have no readable date, and how many no year, of which no time of recording tells it either. */
export const unclearDates = rememberLast((party: Party, today: number) => ({
  unreadable: ledgerDays(party, today).filter((day) => day === undefined).length,
  guessed: party.e.filter(({ d, ts }) => !ts && /^\s*\d{1,2}[/.-]\d{1,2}\s*$/.test(d)).length,
}));

function logRow(acts: PackData["acts"]): ChecklistRow {
  const label = "سجل النشاط سليم ومتسلسل";
  if (!acts) return { ok: false, label, detail: "سجل النشاط لسه بيتفتح" };
  const faults = chainFaults(acts);
  return {
    ok: faults === 0,
    label,
    detail: faults === 0 ? "" : `فيه ${faults} ملاحظة في السلسلة. راجع سجل النشاط`,
  };
}

const chainFaults = remember<readonly ActivityEntry[], number>((acts) => {
  const { bad, gaps } = verifyActivityChain(acts);
  return bad + gaps;
});
