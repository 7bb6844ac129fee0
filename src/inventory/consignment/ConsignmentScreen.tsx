import { useCallback, useMemo, useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { KnownNameField } from "../../core/pickers/KnownNameField.tsx";
import type { Change } from "../../core/records/change.ts";
import type { ConsignmentItem, ConsignmentState } from "../../core/records/followUp.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { newId } from "../../core/values/ids.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { changeRecord, removeRecord } from "../../core/values/recordIndex.ts";
import { uniqueValues } from "../../core/values/textKeys.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { useRowCount } from "../../kit/useRowCount.ts";
import { nameSearch } from "../itemIdentity.ts";
import { withNewest } from "../withNewest.ts";
import {
  type ConsignmentForm,
  consignmentOf,
  emptyConsignmentForm,
  holdings,
  isHeld,
  missingInConsignment,
} from "./consignment.ts";
import { ConsignmentRow } from "./ConsignmentRow.tsx";

interface ConsignmentScreenProps {
  /** Newest first. */
  rows: readonly ConsignmentItem[];
  onChange: Change<ConsignmentItem[]>;
  /** Parties and items are only suggested. */
  parties: readonly Party[];
  inv: readonly StockItem[];
}

const firstPage = 80;

/** Goods that lie with customers and representatives, until they are sold or come back. Nothing is posted. */
export function ConsignmentScreen({ rows, onChange, parties, inv }: ConsignmentScreenProps) {
  const [chosenHolder, setHolder] = useState("");
  const [shown, setShown] = useRowCount(firstPage);
  const holders = useMemo(() => uniqueValues(rows.map(({ who }) => who)), [rows]);
  const held = useMemo(() => [...holdings(rows)], [rows]);
  const holder = holders.includes(chosenHolder) ? chosenHolder : "";
  const found = holder ? rows.filter(({ who }) => who === holder) : rows;

  const add = (record: ConsignmentItem) =>
    onChange((records) => withNewest(records, record, isHeld), {
      done: `اتسجلت أمانة: ${record.item} عند ${record.who}.`,
    });
  const setState = useCallback(
    (id: string, st: ConsignmentState) =>
      void onChange((records) => changeRecord(records, id, (record) => ({ ...record, st }))),
    [onChange],
  );
  const remove = useCallback(
    ({ id, who, item }: ConsignmentItem, why: string) =>
      void onChange((records) => removeRecord(records, id), {
        what: `حذف بضاعة أمانة: ${who} ${item}`.trim(),
        why,
      }),
    [onChange],
  );
  return (
    <div className="tx-stack">
      <NewConsignment parties={parties} inv={inv} onAdd={add} />
      <Group label="الموجود عند الناس دلوقتي" heading>
        {held.length === 0 ? (
          <Empty title="مفيش بضاعة أمانة برة دلوقتي." />
        ) : (
          <Rows>
            {held.map(([who, goods]) => (
              <Row
                key={who}
                title={<span data-nolang="1">{who}</span>}
                small={
                  <span className="tx-held" data-nolang="1">
                    {[...goods].map(([item, quantity]) => (
                      <span key={item}>
                        {`${item}: `}
                        <bdi className="tx-n">{formatQuantity(quantity)}</bdi>
                      </span>
                    ))}
                  </span>
                }
              />
            ))}
          </Rows>
        )}
      </Group>
      {rows.length > 0 && (
        <>
          <Chips
            label="تصفية"
            value={holder}
            onChange={(next) => {
              setHolder(next);
              setShown(firstPage);
            }}
            options={[
              { value: "", label: "الكل" },
              ...holders.map((name) => ({
                value: name,
                label: <span data-nolang="1">{name}</span>,
              })),
            ]}
          />
          <div className="tx-board">
            {found.slice(0, shown).map((record) => (
              <ConsignmentRow
                key={record.id}
                record={record}
                onState={setState}
                onDelete={remove}
              />
            ))}
          </div>
        </>
      )}
      {found.length > shown && (
        <PlainButton variant="secondary" onClick={() => setShown(shown + firstPage)}>
          اعرض أكتر
        </PlainButton>
      )}
    </div>
  );
}

interface NewConsignmentProps extends Pick<ConsignmentScreenProps, "parties" | "inv"> {
  onAdd: (record: ConsignmentItem) => boolean;
}

function NewConsignment({ parties, inv, onAdd }: NewConsignmentProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [form, setForm] = useState(emptyConsignmentForm);
  const set = (fields: Partial<ConsignmentForm>) => setForm({ ...form, ...fields });
  const missing = missingInConsignment(form);
  const add = () => {
    if (!onAdd(consignmentOf(form, newId("c"), Date.now()))) return;
    // The next goods are often left with the same holder.
    setForm({ ...emptyConsignmentForm, who: form.who });
  };
  return (
    <NewRecord label="بضاعة أمانة" isOpen={isOpen} onOpen={setIsOpen}>
      <div className="tx-fields">
        <KnownNameField
          label="عند مين (عميل أو مندوب)"
          value={form.who}
          onChange={(who) => set({ who })}
          known={parties}
        />
        <KnownNameField
          label="الصنف"
          value={form.item}
          onChange={(item) => set({ item })}
          known={inv}
          search={nameSearch}
        />
        <NumberField label="الكمية" value={form.qty} onChange={(qty) => set({ qty })} />
      </div>
      <div className="tx-actions">
        <PlainButton disabled={missing !== ""} onClick={add}>
          سجّل
        </PlainButton>
        <MissingNote text={missing} />
      </div>
      <p>
        سجّل البضاعة اللي سبتها أمانة عند عميل أو مندوب، وبعدين علّم إنها اتباعت أو رجعت. ده سجل
        متابعة بس: مفيش خصم من المخزن ولا قيود حسابية.
      </p>
    </NewRecord>
  );
}
