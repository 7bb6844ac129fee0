import { useCallback, useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { LinePanel } from "../../core/forms/LinePanel.tsx";
import { useLastLines } from "../../core/forms/useLastLines.tsx";
import type { Tell } from "../../core/messages.ts";
import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned, sumBy } from "../../core/values/numbers.ts";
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
  onMsg: Tell;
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
            value: formatSigned(sumBy(box.e, ({ inn }) => inn)),
            unit: symbol,
          },
          {
            label: "إجمالي المصاريف والصادر",
            value: formatSigned(sumBy(box.e, ({ out }) => out)),
            unit: symbol,
          },
        ]}
      />
      <Entries key={`${box.id} entries`} box={box} onChange={onChange} />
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
  const [openId, setOpenId] = useState("");
  const { last, olderButton } = useLastLines(box.e.length);
  const open = useCallback(
    ({ entry }: BoxLine) => setOpenId((now) => (now === entry.id ? "" : entry.id)),
    [],
  );
  const remove = (reason: string) => {
    const entry = box.e.find(({ id }) => id === openId);
    if (entry) {
      const withoutIt = (e: CashEntry[]) => e.filter(({ id }) => id !== entry.id);
      const change: Parameters<ChangeBoxes>[0] = (boxes) =>
        withBox(boxes, box.id, (now) => ({ ...now, e: withoutIt(now.e) }));
      if (!onChange(change, { what: deletedEntryText(box, entry), why: reason })) return;
    }
    setOpenId("");
  };
  return (
    <Group label="الحركات" heading actions={olderButton}>
      {box.e.length === 0 ? (
        <p>لا توجد حركات بعد.</p>
      ) : (
        <CashLedger
          label="الحركات"
          numbered
          lines={boxLines(box)}
          last={last}
          textTitle="البيان"
          unit={currencySymbol(box.cur)}
          text={entryText}
          onOpen={hasRight("del") ? open : undefined}
          openId={openId}
          panel={
            openId && <LinePanel key={openId} onDelete={remove} onClose={() => setOpenId("")} />
          }
        />
      )}
    </Group>
  );
}

function DeleteBox({ box, onChange, onGone }: ChangesBox & { onGone: () => void }) {
  const [isAsking, setIsAsking] = useState(false);
  const remove = (reason: string) => {
    const withoutIt = (boxes: CashBox[]) => {
      const left = boxes.filter(({ id }) => id !== box.id);
      return left.length < boxes.length ? left : boxes;
    };
    if (onChange(withoutIt, { what: `حذف حساب خزينة ${box.name}`, why: reason })) onGone();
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
