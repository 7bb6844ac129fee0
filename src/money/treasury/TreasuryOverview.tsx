import { useMemo } from "react";

import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatSigned, withPlus } from "../../core/values/numbers.ts";
import { useToday } from "../../core/values/useToday.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Table } from "../../kit/Table.tsx";
import { useRowCount } from "../../kit/useRowCount.ts";
import { BoxSum } from "./BoxSum.tsx";
import { CashCount } from "./CashCount.tsx";
import { FirstBoxForm } from "./FirstBoxForm.tsx";
import { boxSummary, type Movement, movementsToday, sumsByCurrency } from "./movements.ts";
import { TreasuryTotals } from "./TreasuryTotals.tsx";

export interface TreasuryOverviewProps {
  boxes: readonly CashBox[];
  /** Absent for a user who may not open boxes. */
  onNew?: ((box: CashBox) => boolean) | undefined;
  /** Opens the form of a receipt or payment voucher; absent for a user who may not write them. */
  onVoucher?: ((kind: "rcpt" | "pay") => void) | undefined;
}

/** The state of the money, what moved today, and whether the drawer agrees. */
export function TreasuryOverview({ boxes, onNew, onVoucher }: TreasuryOverviewProps) {
  useToday();
  const day = todayShort();
  // Also after midnight: the day is part of the question.
  // oxlint-disable-next-line react/exhaustive-deps
  const today = useMemo(() => movementsToday(boxes, new Date()), [boxes, day]);
  const sums = useMemo(() => sumsByCurrency(today), [today]);
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        {boxes.length > 0 ? (
          <TreasuryTotals boxes={boxes} today={sums} />
        ) : (
          <Group label="إجمالي الخزينة حسب العملة" heading="ابدأ بخزنتك الأولى">
            <p>
              الفواتير وحسابات العملاء شغالة عادي من غير خزينة، لكن سندات القبض والصرف ومدفوعات
              الفواتير مش هتظهر هنا إلا لما تختار خزينة أو بنك وقت التسجيل. أنشئ حساب وسجّل الرصيد
              اللي فيه دلوقتي.
            </p>
            {onNew && <FirstBoxForm onNew={onNew} />}
          </Group>
        )}
        {onVoucher && (
          <div className="tx-pair">
            <button type="button" className="tx-notice is-g" onClick={() => onVoucher("rcpt")}>
              <NavIcon n="cash" />
              <span>
                <b>+ سند قبض</b>
                <small>فلوس داخلة من عميل</small>
              </span>
            </button>
            <button type="button" className="tx-notice is-r" onClick={() => onVoucher("pay")}>
              <NavIcon n="chq" />
              <span>
                <b>+ سند صرف</b>
                <small>فلوس خارجة لمورد أو مصروف</small>
              </span>
            </button>
          </div>
        )}
        <Group label={`حركات النهارده (${day})`} heading>
          {today.length === 0 && <p>لسه مفيش حركات النهارده.</p>}
          <Today movements={[...today].reverse()} />
        </Group>
        {boxes.length > 0 && <Balances boxes={boxes} />}
      </div>
      <aside className="tx-stack">
        <CashCount boxes={boxes} />
      </aside>
    </div>
  );
}

const atFirst = 5;
const further = 25;

/** The day's first sight, so that the evening's count lies near. */
function Today({ movements }: { movements: readonly Movement[] }) {
  const [shown, setShown] = useRowCount(atFirst);
  return (
    <>
      <Rows>
        {movements.slice(0, shown).map((movement) => (
          <TodayRow key={`${movement.box.id} ${movement.index}`} {...movement} />
        ))}
      </Rows>
      {movements.length > shown && (
        <PlainButton variant="ghost" onClick={() => setShown(shown + further)}>
          {`اعرض أكتر (${movements.length - shown})`}
        </PlainButton>
      )}
    </>
  );
}

function TodayRow({ box, entry, before, after }: Movement) {
  const symbol = currencySymbol(box.cur);
  const amount = entry.inn - entry.out;
  return (
    <Row
      title={
        <span data-nolang="1">
          <WholeNumbers text={entry.t} />
        </span>
      }
      small={
        <>
          <span data-nolang="1">{box.name}</span>
          {" · "}
          {"قبل: "}
          <BoxSum amount={before} />
          {" ← بعد: "}
          <BoxSum amount={after} unit={symbol} />
        </>
      }
      end={
        <span className={amount > 0 ? "tx-is-in" : "tx-is-out"}>
          <Sum value={withPlus(amount)} unit={symbol} />
        </span>
      }
    />
  );
}

const Balances = ({ boxes }: { boxes: readonly CashBox[] }) => (
  <Group label="كشف الأرصدة (كل الحسابات)" heading>
    <Table
      label="كشف الأرصدة (كل الحسابات)"
      columns={[
        { title: "الحساب" },
        { title: "أول المدة", num: true },
        { title: "داخل", num: true },
        { title: "خارج", num: true },
        { title: "الرصيد", num: true },
      ]}
      rows={boxes.map((box) => {
        const { opening, inn, out, balance } = boxSummary(box);
        const figure = (amount: number) => <bdi className="tx-n">{formatSigned(amount)}</bdi>;
        return {
          key: box.id,
          cells: [
            <>
              <span data-nolang="1">{box.name}</span>{" "}
              <span className="tx-cur">{currencySymbol(box.cur)}</span>
            </>,
            figure(opening),
            figure(inn),
            figure(out),
            <b key="balance">
              <BoxSum amount={balance} />
            </b>,
          ],
        };
      })}
    />
  </Group>
);
