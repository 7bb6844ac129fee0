import { useCallback, useState } from "react";

import { recordAudit } from "../../core/access/auditLog.ts";
import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { parseDayMonth, todayShort } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, parseAmount, sumBy } from "../../core/values/numbers.ts";
import { expenseCategories } from "../../core/values/vocabulary.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { BoxChoice } from "./BoxChoice.tsx";
import { balanceUnit } from "./BoxSum.tsx";
import { deletedEntryText, type EntryKind, typedEntry } from "./cashAccounts.ts";
import { type BoxLine, boxLines, type ChangeBoxes, withBox, withEntries } from "./cashBoxes.ts";
import { CashLedger } from "./CashLedger.tsx";
import { QuickBatch } from "./QuickBatch.tsx";

interface AccountMovementsProps {
  box: CashBox;
  boxes: readonly CashBox[];
  /** Another account, or "" for none. */
  onChoose: (id: string) => void;
  onChange: ChangeBoxes;
  onMsg: (text: string) => void;
}

/** One account: its balance, its entries, and the form for the next one. */
export function AccountMovements(props: AccountMovementsProps) {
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
      <EntryForm key={box.id} box={box} onChange={onChange} onMsg={onMsg} />
      <DeleteAccount
        key={`${box.id} delete`}
        box={box}
        onChange={onChange}
        onGone={() => onChoose("")}
      />
    </>
  );
}

type ChangesBox = Pick<AccountMovementsProps, "box" | "onChange">;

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
      if (onChange(change) !== "") return;
      // In the same turn: the recycle bin takes the entry with this reason.
      recordAudit("cash", deletedEntryText(box, entry), reason);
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

const kinds: { value: EntryKind; label: string }[] = [
  { value: "in", label: "وارد / قبض" },
  { value: "out", label: "مصروف / صرف" },
];
const categoryOptions = [
  { value: "", label: "غير مصروف عام" },
  ...expenseCategories.map((category) => ({ value: category, label: category })),
];

function EntryForm({ box, onChange, onMsg }: ChangesBox & Pick<AccountMovementsProps, "onMsg">) {
  const [form, setForm] = useState(() => ({
    kind: "out" as EntryKind,
    date: todayShort(),
    text: "",
    amount: "",
    category: "",
    phone: "",
  }));
  const [isBatchOpen, setIsBatchOpen] = useState(false);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });

  const draft = {
    k: form.kind,
    d: form.date.trim(),
    t: form.text.trim(),
    a: parseAmount(form.amount),
    cat: form.kind === "out" ? form.category : "",
  };
  const add = () => {
    const phone = form.phone.trim();
    const t = phone ? `${draft.t} · موبايل ${phone}` : draft.t;
    const entry = typedEntry({ ...draft, t }, newId);
    if (onChange((boxes) => withEntries(boxes, box.id, [entry])) === "")
      set({ text: "", amount: "", phone: "" });
  };
  return (
    <Group label="حركة جديدة" heading className="ac-noprint">
      <ChoiceRow
        label="نوع الحركة"
        value={form.kind}
        onChange={(kind) => set({ kind })}
        options={kinds}
      />
      <div className="tx-fields">
        <DateField
          label="التاريخ"
          value={form.date}
          onChange={(date) => set({ date })}
          read={parseDayMonth}
        />
        {!isBatchOpen && (
          <>
            <TextField
              label="البيان"
              placeholder="مثال: نولون شحن، عمال، تحصيل"
              value={form.text}
              onChange={(text) => set({ text })}
            />
            {box.ty === "wallet" && (
              <TextField
                label="رقم موبايل المستلم / المرسل (اختياري)"
                type="tel"
                placeholder="01xxxxxxxxx"
                value={form.phone}
                onChange={(phone) => set({ phone })}
              />
            )}
            <NumberField
              label={
                <>
                  المبلغ (<span>{currencyName(box.cur)}</span>)
                </>
              }
              value={form.amount}
              onChange={(amount) => set({ amount })}
            />
          </>
        )}
        {form.kind === "out" && (
          <SelectField
            label="تصنيف المصروف (للتقارير)"
            value={form.category}
            onChange={(category) => set({ category })}
            options={categoryOptions}
          />
        )}
      </div>
      <div className="tx-actions">
        {!isBatchOpen && (
          <Button disabled={draft.t === "" || draft.a === 0} onClick={add}>
            إضافة الحركة
          </Button>
        )}
        <Button variant="secondary" onClick={() => setIsBatchOpen(!isBatchOpen)}>
          {isBatchOpen ? (
            "إغلاق الإدخال السريع"
          ) : (
            <>
              <Glyph n="bolt" /> إدخال سريع لدفعة حركات
            </>
          )}
        </Button>
      </div>
      {isBatchOpen && (
        <QuickBatch
          box={box}
          draft={draft}
          texts={form}
          onTexts={set}
          onChange={onChange}
          onMsg={onMsg}
        />
      )}
    </Group>
  );
}

function DeleteAccount({ box, onChange, onGone }: ChangesBox & { onGone: () => void }) {
  const [isAsking, setIsAsking] = useState(false);
  const remove = (reason: string) => {
    const answer = onChange((boxes) => {
      const left = boxes.filter(({ id }) => id !== box.id);
      return left.length < boxes.length ? left : boxes;
    });
    if (answer !== "") return;
    recordAudit("cash", `حذف حساب خزينة ${box.name}`, reason);
    onGone();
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
