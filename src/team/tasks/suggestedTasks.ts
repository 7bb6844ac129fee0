import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { daysUntilDue } from "../../core/values/dues.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { isLowStock, itemStock } from "../../core/values/stock.ts";
import { quantityText } from "../../inventory/stockItems.ts";
import { daysToCheque } from "../../money/cheques/cheques.ts";
import { dotted, money, name, type Pieces } from "../find/findHit.ts";

export interface TaskBooks {
  parties: readonly Party[];
  dues: readonly Due[];
  chqs: readonly Cheque[];
  inv: readonly StockItem[];
}

/** Urgent, soon, to be followed. */
export type TaskTier = 1 | 2 | 3;

export interface SuggestedTask {
  id: string;
  tier: TaskTier;
  icon: string;
  title: Pieces;
  detail: Pieces;
  /** Where it is dealt with. */
  go: SectionId;
}

/** A task is written out only when it is among the first. */
interface Candidate {
  score: number;
  write: () => SuggestedTask;
}

const mostTasks = 40;

/** What the books say should be done today, the most pressing first; `count` tells how much there is in all. */
export function suggestedTasks(
  { parties, dues, chqs, inv }: TaskBooks,
  canOpen: (section: SectionId) => boolean,
  now = new Date(),
): { count: number; tasks: SuggestedTask[] } {
  const nameOf = (id: string) => name(findRecord(parties, id)?.name ?? id);
  const today = dayNumber(now);
  const candidates: Candidate[] = [
    ...(canOpen("due") ? dues.flatMap((due) => dueTask(due, nameOf, now)) : []),
    ...(canOpen("chq") ? chqs.flatMap((cheque) => chequeTask(cheque, nameOf, now)) : []),
    ...(canOpen("inv") ? inv.filter(isLowStock).map(itemTask) : []),
    ...parties.flatMap((party) => partyTask(party, canOpen, today)),
  ];
  const first = candidates.sort((a, b) => b.score - a.score).slice(0, mostTasks);
  return { count: candidates.length, tasks: first.map(({ write }) => write()) };
}

const dayText = (days: number) => {
  if (days < 0) return `متأخر ${-days} يوم`;
  return days === 0 ? "النهاردة" : `بعد ${days} يوم`;
};

type NameOf = (partyId: string) => Pieces[number];

function dueTask(due: Due, nameOf: NameOf, now: Date): Candidate[] {
  const days = due.st === "p" ? daysUntilDue(due, now) : null;
  if (days === null || days > 3) return [];
  const isLate = days < 0;
  const [late, soon] =
    due.dir === "in" ? ["تحصيل متأخر: ", "تحصيل قريب: "] : ["سداد متأخر: ", "سداد قريب: "];
  const write = (): SuggestedTask => ({
    id: `due-${due.id}`,
    tier: isLate ? 1 : 2,
    icon: due.dir === "in" ? "coin" : "send",
    title: [isLate ? late : soon, nameOf(due.party)],
    detail: dotted([money(due.amt, due.cur)], [dayText(days)]),
    go: "due",
  });
  return [{ score: isLate ? 1000 - days : 500 - days, write }];
}

function chequeTask(cheque: Cheque, nameOf: NameOf, now: Date): Candidate[] {
  const days = daysToCheque(cheque, now);
  if (days === null || days > 7) return [];
  const isLate = days < 0;
  const write = (): SuggestedTask => ({
    id: `chq-${cheque.id}`,
    tier: days <= 1 ? 1 : 2,
    icon: "docs",
    title: [
      cheque.dir === "in" ? "شيك وارد " : "شيك صادر ",
      isLate ? "استحقه عدى: " : "مستحق قريب: ",
      nameOf(cheque.party),
    ],
    detail: dotted(["شيك ", name(cheque.no)], [money(cheque.amt, cheque.cur)], [dayText(days)]),
    go: "chq",
  });
  return [{ score: isLate ? 900 - days : 450 - days, write }];
}

function itemTask(item: StockItem): Candidate {
  const stock = itemStock(item);
  const isGone = stock <= 0;
  const write = (): SuggestedTask => ({
    id: `stk-${item.id}`,
    tier: isGone ? 1 : 2,
    icon: "inv",
    title: [isGone ? "خلص من المخزن: " : "قرب يخلص: ", name(item.name)],
    detail: dotted(
      ["المتاح ", name(quantityText(stock, item.unit))],
      ["الحد الأدنى ", formatQuantity(item.min ?? 0)],
    ),
    go: "inv",
  });
  return { score: isGone ? 600 : 300, write };
}

const partyTasks = {
  sup: { tier: 3, icon: "fact", title: "مستحق لمورد: ", side: "علينا", go: "supp" },
  blk: { tier: 1, icon: "ban", title: "حساب محظور عليه رصيد: ", side: "عليه", go: "home" },
  old: { tier: 1, icon: "clock", title: "رصيد قديم بدون حركة: ", side: "عليه", go: "rcv" },
} as const;

function partyTask(
  party: Party,
  canOpen: (section: SectionId) => boolean,
  today: number,
): Candidate[] {
  const balance = partyBalance(party);
  const isSupplier = party.k === "s";
  if (isSupplier ? balance >= 0 : balance <= 0) return [];
  const kind = isSupplier ? "sup" : party.blk ? "blk" : "old";
  const { title, side, tier, icon, go } = partyTasks[kind];
  const days = kind === "old" ? daysSinceLastEntry(party, today) : 0;
  if ((kind === "old" && days < 30) || !canOpen(go)) return [];
  const write = (): SuggestedTask => ({
    id: `${kind}-${party.id}`,
    tier: kind === "old" && days < 60 ? 2 : tier,
    icon,
    title: [title, name(party.name)],
    detail: dotted(
      [money(balance, party.cur), " ", side],
      days > 0 ? [`آخر حركة من ${days} يوم`] : [],
    ),
    go,
  });
  return [{ score: { sup: 100, blk: 800, old: 200 + Math.min(days, 400) }[kind], write }];
}

/** 0 where the date can't be read. */
function daysSinceLastEntry({ e }: Party, today: number): number {
  const last = e.at(-1);
  return today - ((last && dayOfRecord(last, today)) ?? today);
}
