import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import type { CostLine, Deal } from "../../core/records/trade.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { replaceRecords } from "../../core/values/recordIndex.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { CostListEditor } from "../CostListEditor.tsx";
import { Signed } from "../Signed.tsx";
import { DealLines } from "./DealLines.tsx";
import { DealPlaces } from "./DealPlaces.tsx";
import type { DealProfit } from "./dealProfit.ts";
import type { DealsScreenProps } from "./DealsScreen.tsx";
import { dealMargin } from "./dealSums.ts";

/** Each runs once a deal. */
export interface DealPostings {
  onPostSale: (deal: Deal) => boolean;
  onPostBuy: (deal: Deal) => boolean;
  onInv: (deal: Deal, direction: "in" | "out") => boolean;
}

interface DealDetailsProps
  extends DealPostings, Pick<DealsScreenProps, "ships" | "customers" | "suppliers" | "onChange"> {
  deal: Deal;
  profit: DealProfit;
  /** Names of parties and numbers of shipments by id. */
  names: ReadonlyMap<string, string>;
  onClose: () => void;
}

export function DealDetails(props: DealDetailsProps) {
  const { deal, profit, names, onChange, onClose, ships, customers, suppliers } = props;
  const symbol = currencySymbol(deal.cur);
  const { buy, sell, own, share, net, miss } = profit;
  const { postS, postB, invIn, invOut } = deal;
  const change = (edit: (newest: Deal) => Partial<Deal>, isPosted?: boolean) =>
    onChange(
      (deals) => {
        const newest = deals.find(({ id }) => id === deal.id);
        return newest ? replaceRecords(deals, [{ ...newest, ...edit(newest) }]) : deals;
      },
      isPosted ? laterEdit : {},
    );
  const addCost = (cost: CostLine) => change(({ costs }) => ({ costs: [...costs, cost] }));
  const removeCost = (costId: string) =>
    void change(({ costs }) => ({ costs: costs.filter(({ id }) => id !== costId) }));
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        <Hero
          low
          top={
            <h2>
              <span>صفقة</span>{" "}
              <bdi data-nolang="1">{[deal.no, deal.t].filter(Boolean).join(" - ")}</bdi>
            </h2>
          }
          label={net < 0 ? "صافي الربح (خسارة)" : "صافي الربح"}
          value={<Signed amount={net} />}
          unit={symbol}
          parts={[
            {
              label: "إجمالي الشراء",
              value: formatMoney(buy),
              unit: symbol,
              share: barShare(buy, net),
            },
            {
              label: "تكاليف الصفقة",
              value: formatSigned(own),
              unit: symbol,
              share: barShare(own, net),
            },
            {
              label: "نصيبها من تكاليف الشحنة",
              value: formatSigned(share),
              unit: symbol,
              share: barShare(share, net),
            },
            {
              label: "إجمالي البيع",
              value: formatMoney(sell),
              unit: symbol,
              share: barShare(net, net),
              isWhole: true,
            },
          ]}
        >
          <p>
            {"هامش الربح من البيع: "}
            <bdi>{`${dealMargin(profit)}%`}</bdi>
          </p>
        </Hero>
        {miss && (
          <Callout title="فيه تكلفة بعملة مختلفة وسعر صرفها غير مسجل، فاتحسبت صفر لحد ما تسجل السعر." />
        )}
        <Group label="بنود الأصناف" heading>
          <DealLines
            deal={deal}
            onLines={(edit) =>
              change(({ lines }) => ({ lines: edit(lines) }), postS || postB || invIn || invOut)
            }
          />
        </Group>
        <Group label="تكاليف الصفقة" heading>
          <CostListEditor costs={deal.costs} defCur={deal.cur} onAdd={addCost} onDel={removeCost} />
        </Group>
      </div>
      <aside className="tx-stack">
        <Group label="الأطراف والشحنة" heading>
          <p>
            <Place label="العميل:" name={names.get(deal.cust)} none="غير محدد" />
            {" | "}
            <Place label="المورد:" name={names.get(deal.sup)} none="غير محدد" />
            {" | "}
            <Place label="الشحنة:" name={names.get(deal.ship)} none="بدون" />
          </p>
          <DealPlaces
            value={deal}
            onChange={(next) => {
              const { cust, sup } = { ...deal, ...next };
              change(() => next, (postS && cust !== deal.cust) || (postB && sup !== deal.sup));
            }}
            {...{ ships, customers, suppliers }}
          />
        </Group>
        <Postings {...props} />
        <DeleteDeal deal={deal} onChange={onChange} onClose={onClose} />
      </aside>
    </div>
  );
}

/** Each posting runs once: accounts and stock don't follow. */
const laterEdit = { done: "اتعدلت الصفقة بس. راجع كمان اللي اترحّل منها.", forMs: 6000 };

function Place({ label, name, none }: { label: string; name: string | undefined; none: string }) {
  return (
    <>
      <span>{label}</span> {name ? <span data-nolang="1">{name}</span> : <span>{none}</span>}
    </>
  );
}

/** Purchase, costs and profit make up the sales; at a loss they don't, and there is no bar. */
const barShare = (amount: number, net: number) => (net > 0 && amount > 0 ? amount : undefined);

function Postings({ deal, onPostSale, onPostBuy, onInv }: DealDetailsProps) {
  const postings = [
    {
      label: "ترحيل البيع لحساب العميل",
      done: "تم ترحيل البيع لحساب العميل",
      isDone: deal.postS,
      isPossible: deal.cust !== "",
      run: () => onPostSale(deal),
    },
    {
      label: "ترحيل الشراء لحساب المورد",
      done: "تم ترحيل الشراء لحساب المورد",
      isDone: deal.postB,
      isPossible: deal.sup !== "",
      run: () => onPostBuy(deal),
    },
    {
      label: "تسجيل الوارد في المخزون",
      done: "تم تسجيل الوارد في المخزون",
      isDone: deal.invIn,
      isPossible: true,
      run: () => onInv(deal, "in"),
    },
    {
      label: "تسجيل الصادر من المخزون",
      done: "تم تسجيل الصادر من المخزون",
      isDone: deal.invOut,
      isPossible: true,
      run: () => onInv(deal, "out"),
    },
  ];
  return (
    <Group label="ترحيل الصفقة" heading>
      <p>الترحيل بيسجل حركة واحدة بإجمالي الصفقة في كشف الحساب، ومرة واحدة بس لكل صفقة.</p>
      {postings.map(({ label, done, isDone, isPossible, run }) => (
        <Button
          key={label}
          variant="secondary"
          wide
          disabled={isDone || !isPossible || deal.lines.length === 0}
          onClick={run}
        >
          {isDone ? done : label}
        </Button>
      ))}
    </Group>
  );
}

function DeleteDeal({
  deal,
  onChange,
  onClose,
}: Pick<DealDetailsProps, "deal" | "onChange" | "onClose">) {
  const [isAsking, setIsAsking] = useState(false);
  if (!isAsking)
    return (
      <div className="tx-actions">
        <Button variant="danger" onClick={() => setIsAsking(true)}>
          حذف هذه الصفقة (ما بيمسحش اللي اترحّل)
        </Button>
      </div>
    );
  const remove = (reason: string) => {
    const deletion = { what: `حذف صفقة ${deal.t}`.trim(), why: reason };
    const isGone = onChange((deals) => deals.filter(({ id }) => id !== deal.id), deletion);
    if (isGone) onClose();
  };
  return (
    <Group label="حذف هذه الصفقة" heading>
      <DeleteReasonPrompt onOk={remove} onNo={() => setIsAsking(false)} />
    </Group>
  );
}
