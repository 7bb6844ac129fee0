import { useCallback, useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { LinePanel } from "../../core/forms/LinePanel.tsx";
import { useLastLines } from "../../core/forms/useLastLines.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import type { Tell } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { isProjectSpending } from "../../core/values/ids.ts";
import { formatMoney, formatSigned, sumBy } from "../../core/values/numbers.ts";
import { otherSideOf, transferDeletionText } from "../../core/values/transferSides.ts";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { BoxChoice } from "./BoxChoice.tsx";
import { balanceUnit } from "./BoxSum.tsx";
import { type BoxLine, boxLines, type ChangeBoxes } from "./cashBoxes.ts";
import { CashEntryForm } from "./CashEntryForm.tsx";
import { CashLedger } from "./CashLedger.tsx";

interface BoxMovementsProps {
  box: CashBox;
  boxes: readonly CashBox[];
  /** Another box, or "" for none. */
  onChoose: (id: string) => void;
  onChange: ChangeBoxes;
  /** Deletes an entry, of a transfer both. */
  onDelete: (boxId: string, entryId: string, reason: string) => boolean;
  onMsg: Tell;
}

/** One box: its balance, its entries, and the form for the next one. */
export function BoxMovements(props: BoxMovementsProps) {
  const { box, boxes, onChoose, onChange, onDelete, onMsg } = props;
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
      <Entries key={`${box.id} entries`} box={box} boxes={boxes} onDelete={onDelete} />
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
    <b data-nolang="1">
      <WholeNumbers text={t} />
    </b>
    {cat && <span>{` (${cat})`}</span>}
  </>
);

function Entries({ box, boxes, onDelete }: Pick<BoxMovementsProps, "box" | "boxes" | "onDelete">) {
  const [openId, setOpenId] = useState("");
  const { last, olderButton } = useLastLines(box.e.length);
  const open = useCallback(
    ({ entry }: BoxLine) => setOpenId((now) => (now === entry.id ? "" : entry.id)),
    [],
  );
  const remove = (reason: string) => {
    if (onDelete(box.id, openId, reason)) setOpenId("");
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
            openId && (
              <LinePanel
                key={openId}
                warning={transferWarning(box, boxes, openId)}
                onDelete={remove}
                onClose={() => setOpenId("")}
              />
            )
          }
        />
      )}
    </Group>
  );
}

/** Names both boxes that a deletion changes. */
function transferWarning(box: CashBox, boxes: readonly CashBox[], entryId: string) {
  const otherId = otherSideOf(entryId);
  const other = boxes.find(({ e }) => e.some(({ id }) => id === otherId));
  if (!other) return undefined;
  const [from, to] = entryId.endsWith("-o") ? [box, other] : [other, box];
  return transferDeletionText(from.name, to.name);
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
      {box.e.some(({ id, cat }) => cat || isProjectSpending(id)) && (
        <p>مصاريفه هتختفي من كل التقارير. لو الحساب اتقفل بس، سيبه برصيد صفر.</p>
      )}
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
