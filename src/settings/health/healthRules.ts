import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Due } from "../../core/records/due.ts";
import type { HealthFinding, HealthItem } from "../../core/records/health.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { Deal } from "../../core/records/trade.ts";
import { storageLimit } from "../../core/storage/storedSize.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { dayMs } from "../../core/values/dates.ts";
import { formatMoney, formatQuantity, round3, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { remember } from "../../core/values/remember.ts";
import { itemStock, warehouseStock } from "../../core/values/stock.ts";
import { normalizeNameStrict } from "../../core/values/textKeys.ts";
import { emptyEntries } from "./emptyEntries.ts";

export interface HealthData {
  parties: readonly Party[];
  inv: readonly StockItem[];
  cash: readonly CashBox[];
  dues: readonly Due[];
  chqs: readonly Cheque[];
  docs: readonly Document[];
  deals: readonly Deal[];
  whs: readonly Warehouse[];
  /** Newest backup of any kind, ms; 0 for none. */
  bkLast: number;
  /** Estimated size of each of the three party stores. */
  slotBytes: readonly number[];
  backupOn: boolean;
}

type Look = HealthItem | false;

interface Rule extends Omit<HealthFinding, "items"> {
  /** One look after the other gives what breaks the rule; the finding exists when there is something. */
  find: (data: HealthData, now: number) => Iterable<Look>;
}

const rules: readonly Rule[] = [
  {
    id: "nan",
    title: "أرصدة مش بتتحسب",
    sev: "bad",
    why: "فيه حركة مبلغها أو كميتها مش رقم، فالرصيد كله مش بيتجمع.",
    how: "افتح الحساب وصلّح الحركة اللي مبلغها غريب، أو استرجع آخر نسخة احتياطية.",
    *find({ parties, cash, inv }) {
      yield* each(parties, (party) => Number.isNaN(partyBalance(party)) && partyItem(party));
      yield* each(cash, (box) => Number.isNaN(cashBalance(box)) && { t: box.name });
      yield* each(inv, (item) => Number.isNaN(itemStock(item)) && { t: item.name });
    },
  },
  {
    id: "room",
    title: "مساحة الحسابات قربت تتملي",
    sev: "bad",
    why: "لما المساحة تتملي البرنامج مش هيقدر يحفظ حركات جديدة.",
    how: "اعمل نسخة احتياطية، وبعدها انقل السنين القديمة للأرشيف من شاشة النسخ الاحتياطي.",
    find: ({ slotBytes }) =>
      slotBytes
        .filter((bytes) => bytes > storageLimit * fullShare)
        .map((bytes) => ({ t: `${Math.round((bytes / storageLimit) * 100)}%` })),
  },
  {
    id: "backup",
    title: "مفيش نسخة احتياطية حديثة",
    sev: "bad",
    why: "لو الجهاز ضاع أو باظ، اللي اتسجل بعد آخر نسخة بيضيع معاه.",
    how: "اعمل نسخة احتياطية من شاشة الإدارة واحفظها بره الجهاز.",
    find: ({ backupOn, bkLast, docs, parties }, now) => {
      const days = Math.floor((now - bkLast) / dayMs);
      const hasMuchToLose = docs.length + sumBy(parties, ({ e }) => e.length) > fewRecords;
      if (!backupOn || !hasMuchToLose || days <= oldBackupDays) return [];
      return [{ t: bkLast ? `آخر نسخة من ${days} يوم` : "لسه ما اتعملتش أي نسخة" }];
    },
  },
  {
    id: "warehouse",
    title: "بضاعة في مخزن محذوف",
    sev: "bad",
    why: "الكمية دي متسجلة على مخزن مبقاش موجود، فمش بتظهر في أي مخزن.",
    how: "اعمل جرد للصنف في المخزن اللي البضاعة موجودة فيه دلوقتي.",
    find: ({ inv, whs }) =>
      each(inv, (item) => {
        const elsewhere = Math.abs(
          round3(itemStock(item) - sumBy(whs, ({ id }) => warehouseStock(item, id))),
        );
        return elsewhere >= 0.05 && { t: item.name, v: formatQuantity(elsewhere) };
      }),
  },
  {
    id: "cash",
    title: "خزينة رصيدها بالسالب",
    sev: "bad",
    why: "خرج منها فلوس أكتر من اللي دخل، يعني فيه مبلغ دخل وما اتسجلش.",
    how: "راجع حركات الخزينة وسجّل الرصيد الافتتاحي أو المبلغ الناقص.",
    find: ({ cash }) =>
      each(
        cash,
        (box) =>
          box.ty !== "bank" &&
          cashBalance(box) < 0 && { t: box.name, v: `ناقص ${formatMoney(cashBalance(box))}` },
      ),
  },
  {
    id: "stock",
    title: "أصناف رصيدها بالسالب",
    sev: "see",
    why: "اتباع منها أكتر من اللي اتسجل شراؤه، فالربح وقيمة المخزون مش مظبوطين.",
    how: "سجّل فاتورة الشراء الناقصة، أو اعمل جرد للصنف.",
    find: ({ inv }) =>
      each(
        inv,
        (item) =>
          itemStock(item) < 0 && { t: item.name, v: `ناقص ${formatQuantity(-itemStock(item))}` },
      ),
  },
  {
    id: "empty",
    title: "حركات فاضية في كشوف الحساب",
    sev: "see",
    why: "حركات من غير مبلغ ولا كمية. مش بتغيّر الرصيد، بس بتطوّل الكشف.",
    how: "احذفها بالزرار اللي تحت. تقدر تتراجع بعدها.",
    fix: "empty",
    find: ({ parties }) => countedEntries(parties, emptyEntries),
  },
  {
    id: "dates",
    title: "حركات تاريخها مش مفهوم",
    sev: "see",
    why: "من غير تاريخ مقروء، الحركة مش بتتحسب صح في أعمار الديون والتقارير.",
    how: "افتح الحساب وعدّل تاريخ الحركة، مثلا 5/3.",
    find: ({ parties }) => countedEntries(parties, undatedEntries),
  },
  {
    id: "names",
    title: "حسابات مكررة بنفس الاسم",
    sev: "see",
    why: "نفس الاسم بنفس العملة متسجل أكتر من مرة، فرصيده متقسم على أكتر من حساب.",
    how: "اتأكد لو هو نفس الشخص، وخلّي التعامل كله على حساب واحد.",
    find: ({ parties }) =>
      repeated(
        parties,
        ({ k, cur, name }) => `${k}|${cur}|${normalizeNameStrict(name)}`,
        partyItem,
      ),
  },
  {
    id: "numbers",
    title: "مستندات رقمها مكرر",
    sev: "see",
    why: "مستندين من نفس النوع بنفس الرقم. ده بيحصل لما جهازين يسجلوا في نفس الوقت.",
    how: "راجعهم، ولو الفاتورة اتسجلت مرتين احذف واحدة.",
    find: ({ docs }) =>
      repeated(
        docs,
        ({ kind, no }) => `${kind}|${no}`,
        ({ no, pn }) => ({ t: no, v: pn }),
      ),
  },
  {
    id: "links",
    title: "مواعيد وشيكات وصفقات حسابها اتمسح",
    sev: "see",
    why: "لسه مفتوحة، بس العميل أو المورد بتاعها مبقاش موجود.",
    how: "رجّع الحساب من سلة المحذوفات، أو اقفل الموعد أو الشيك.",
    find: ({ parties, dues, chqs, deals }) => {
      const ids = new Set(parties.map(({ id }) => id));
      const isGone = (id: string) => id !== "" && !ids.has(id);
      return [
        ...dues
          .filter(({ st, party }) => st === "p" && isGone(party))
          .map(({ due, note }) => ({ t: note || due, v: due })),
        ...chqs
          .filter(({ st, party }) => st === "p" && isGone(party))
          .map(({ no, due }) => ({ t: no, v: due })),
        ...deals
          .filter(
            ({ cust, sup, postS, postB }) => (!postS && isGone(cust)) || (!postB && isGone(sup)),
          )
          .map(({ no, t }) => ({ t: no, v: t })),
      ];
    },
  },
];

const fullShare = 0.8;
const oldBackupDays = 7;
/** A start with fewer records than this is soon typed again. */
const fewRecords = 30;
/** So many cases of a finding are listed; the last row counts the others. */
const listedItems = 20;

/**
 * Looks through the whole books record by record, so that nobody has to wait for the end. What it works out of a record
 * is kept beside the record.
 */
export function* lookForFindings(data: HealthData, now = Date.now()) {
  for (const { find, ...rule } of rules) {
    const items: HealthItem[] = [];
    let more = 0;
    for (const item of find(data, now)) {
      if (item && items.length < listedItems) items.push(item);
      else if (item) more++;
      yield undefined;
    }
    if (more > 0) items.push({ t: "", v: `و${more} كمان` });
    if (items.length > 0) yield { ...rule, items };
  }
}

const partyItem = (party: Party): HealthItem => ({
  t: party.name,
  pid: party.id,
});

const undatedEntries = remember<Party, Party["e"]>((party) => {
  const days = ledgerDays(party, dayNumber(new Date()));
  return party.e.filter((_, i) => days[i] === undefined);
});

const countedEntries = (parties: readonly Party[], entriesOf: (party: Party) => Party["e"]) =>
  each(parties, (party) => {
    const { length } = entriesOf(party);
    return length > 0 && { ...partyItem(party), v: `${length} حركة` };
  });

function* each<Item>(list: readonly Item[], look: (record: Item) => Look): Iterable<Look> {
  for (const record of list) yield look(record);
}

/** Every record whose key another one has too, beside its namesakes. */
function* repeated<Item>(
  list: readonly Item[],
  keyOf: (record: Item) => string,
  itemOf: (record: Item) => HealthItem,
): Iterable<Look> {
  const groups = new Map<string, Item[]>();
  for (const record of list) {
    const key = keyOf(record);
    const same = groups.get(key);
    if (same) same.push(record);
    else groups.set(key, [record]);
    yield false;
  }
  for (const same of groups.values()) if (same.length > 1) yield* same.map(itemOf);
}
