import { useCallback, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, sumBy } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { BoxChoice } from "./BoxChoice.tsx";
import { deletedEntryText } from "./boxEntries.ts";
import { balanceUnit } from "./BoxSum.tsx";
import { type BoxLine, boxLines, type ChangeBoxes, withBox } from "./cashBoxes.ts";
import { CashEntryForm } from "./CashEntryForm.tsx";
import { CashLedger } from "./CashLedger.tsx";

interface BoxMovementsProps {
  box: CashBox;
  boxes: readonly CashBox[];
  /** Another box, or "" for none. */
  onChoose: (id: string) => void;
  onChange: ChangeBoxes;
  onMsg: (text: string) => void;
}

/** One box: its balance, its entries, and the form for the next one. */
export function BoxMovements(props: BoxMovementsProps) {
  const { box, boxes, onChoose, onChange, onMsg } = props;
  const symbol = currencySymbol(box.cur);
  const balance = cashBalance(box);
  return (
    <>
      <BoxChoice label="الحساب" boxes={boxes} value={box.id} onChange={onChoose} />
      <Hero
        low
        label="الرصيد الحالي"
        value={
          <span className={balance < 0 ? "tx-is-out" : undefined}>{formatMoney(balance)}</span>
        }
        unit={balanceUnit(balance, symbol)}
        parts={[
          {
            label: "إجمالي الوارد",
            value: formatMoney(sumBy(box.e, ({ inn }) => inn)),
            unit: symbol,
          },
          {
            label: "إجمالي المصاريف والصادر",
            value: formatMoney(sumBy(box.e, ({ out }) => out)),
            unit: symbol,
          },
        ]}
      />
      <Group label="الحركات" heading>
        <Entries box={box} onChange={onChange} />
      </Group>
      <CashEntryForm key={box.id} box={box} onChange={onChange} onMsg={onMsg} />
      <DeleteBox
        key={`${box.id} delete`}
        box={box}
        onChange={onChange}
        onGone={() => onChoose("")}
      />
    </>
  );
}

type ChangesBox = Pick<BoxMovementsProps, "box" | "onChange">;

const entryText = ({ entry: { t, cat } }: BoxLine) => (
  <>
    <b data-nolang="1">{t}</b>
    {cat && <span>{` (${cat})`}</span>}
  </>
);

function Entries({ box, onChange }: ChangesBox) {
  const [deletingId, setDeletingId] = useState("");
  const actions = useCallback(
    ({ entry }: BoxLine) => (
      <Button variant="ghost" compact className="tx-is-out" onClick={() => setDeletingId(entry.id)}>
        حذف
      </Button>
    ),
    [],
  );
  const remove = (reason: string) => {
    const entry = box.e.find(({ id }) => id === deletingId);
    if (entry) {
      const withoutIt = (e: CashEntry[]) => e.filter(({ id }) => id !== entry.id);
      const change: Parameters<ChangeBoxes>[0] = (boxes) =>
        withBox(boxes, box.id, (now) => ({ ...now, e: withoutIt(now.e) }));
      if (onChange(change, { what: deletedEntryText(box, entry), why: reason }) !== "") return;
    }
    setDeletingId("");
  };
  if (box.e.length === 0) return <p>لا توجد حركات بعد.</p>;
  return (
    <CashLedger
      label="الحركات"
      numbered
      lines={boxLines(box)}
      textTitle="البيان"
      unit={currencySymbol(box.cur)}
      text={entryText}
      actions={actions}
      openId={deletingId}
      openPanel={deletingId && <DeleteReasonPrompt onOk={remove} onNo={() => setDeletingId("")} />}
    />
  );
}

function DeleteBox({ box, onChange, onGone }: ChangesBox & { onGone: () => void }) {
  const [isAsking, setIsAsking] = useState(false);
  const remove = (reason: string) => {
    const withoutIt = (boxes: CashBox[]) => {
      const left = boxes.filter(({ id }) => id !== box.id);
      return left.length < boxes.length ? left : boxes;
    };
    if (onChange(withoutIt, { what: `حذف حساب خزينة ${box.name}`, why: reason }) === "") onGone();
  };
  return isAsking ? (
    <Group label="حذف هذا الحساب" heading>
      <DeleteReasonPrompt
        label="سبب حذف الحساب وكل حركاته (إجباري)"
        onOk={remove}
        onNo={() => setIsAsking(false)}
      />
    </Group>
  ) : (
    <div className="tx-actions">
      <Button variant="danger" onClick={() => setIsAsking(true)}>
        حذف هذا الحساب
      </Button>
    </div>
  );
}
