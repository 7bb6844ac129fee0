import { memo, useMemo, useState } from "react";

import { FormBeside } from "../../core/forms/FormBeside.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { madeOn } from "../../core/language/dayTexts.ts";
import { KnownNameField } from "../../core/pickers/KnownNameField.tsx";
import type { Change } from "../../core/records/change.ts";
import { type LostSale, lostSaleReasons } from "../../core/records/followUp.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { newId } from "../../core/values/ids.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { removeRecord } from "../../core/values/recordIndex.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { nameSearch } from "../itemIdentity.ts";
import {
  canSaveLostSale,
  emptyLostSaleForm,
  type LostSaleForm,
  lostSaleOf,
  type LostSalePeriod,
  lostSaleSummary,
  withLostSale,
} from "./lostSales.ts";

interface LostSalesScreenProps {
  /** Newest first. */
  rows: readonly LostSale[];
  onChange: Change<LostSale[]>;
  /** For suggestions only. */
  inv: readonly StockItem[];
}

const reasonOptions = lostSaleReasons.map((value) => ({ value, label: value }));

const Summary = memo(LostSaleSummary);

/** What customers asked for and did not buy: it tells what to stock and what to price anew. */
export function LostSalesScreen({ rows, onChange, inv }: LostSalesScreenProps) {
  const [form, setForm] = useState(emptyLostSaleForm);
  const set = (fields: Partial<LostSaleForm>) => setForm({ ...form, ...fields });
  const add = () => {
    const sale = lostSaleOf(form, newId("l"), Date.now());
    const done = `اتسجلت مبيعة ضايعة: ${sale.item} (${sale.why}).`;
    if (onChange((sales) => withLostSale(sales, sale), { done }))
      setForm({ ...emptyLostSaleForm, why: form.why });
  };
  return (
    <FormBeside
      label="مبيعات ضايعة"
      button="سجّل مبيعة ضايعة"
      form={
        <>
          <div className="tx-fields">
            <KnownNameField
              label="الصنف"
              placeholder="اكتب الاسم أو اختار"
              value={form.item}
              onChange={(item) => set({ item })}
              known={inv}
              search={nameSearch}
              isDoneWhenKnown
            />
            <NumberField
              label="الكمية المطلوبة"
              value={form.qty}
              onChange={(qty) => set({ qty })}
            />
          </div>
          <ChoiceRow
            label="السبب"
            value={form.why}
            onChange={(why) => set({ why })}
            options={reasonOptions}
          />
          <TextField label="ملاحظة (اختياري)" value={form.note} onChange={(note) => set({ note })} />
          <div className="tx-actions">
            <PlainButton disabled={!canSaveLostSale(form)} onClick={add}>
              سجّل
            </PlainButton>
            {!form.item.trim() && <MissingNote text="اكتب الصنف" />}
          </div>
          <p>
            لما زبون يمشي من غير ما يشتري، سجّل الصنف والسبب. بعد فترة هتعرف إيه اللي لازم تجيبه أو
            تغيّر سعره.
          </p>
        </>
      }
    >
      <Summary rows={rows} onChange={onChange} />
    </FormBeside>
  );
}

const periods: { value: LostSalePeriod; label: string }[] = [
  { value: "7", label: "7 أيام" },
  { value: "30", label: "30 يوم" },
  { value: "90", label: "90 يوم" },
  { value: "all", label: "الكل" },
];
const recentSales = 40;

function LostSaleSummary({ rows, onChange }: Pick<LostSalesScreenProps, "rows" | "onChange">) {
  const [period, setPeriod] = useState<LostSalePeriod>("30");
  const { found, reasons, items } = useMemo(
    () => lostSaleSummary(rows, period, Date.now()),
    [rows, period],
  );
  return (
    <>
      <Group label="الملخص" heading>
        <Segments label="الفترة" value={period} onChange={setPeriod} options={periods} />
        {found.length === 0 ? (
          <Empty title="مفيش مبيعات ضايعة مسجلة في الفترة دي." />
        ) : (
          <Rows>
            {reasons.map(([why, count]) => (
              <Row key={why} title={why} end={`${count} مرة`} />
            ))}
          </Rows>
        )}
      </Group>
      {found.length > 0 && (
        <>
          <Group label="أكتر أصناف الزبون طلبها ومالقاهاش" heading>
            <Rows>
              {items.map(([item, quantity]) => (
                <Row
                  key={item}
                  title={<span data-nolang="1">{item}</span>}
                  end={<bdi className="tx-n">{formatQuantity(quantity)}</bdi>}
                />
              ))}
            </Rows>
          </Group>
          <Group label="آخر اللي اتسجل" heading>
            <ul className="tx-rows">
              {found.slice(0, recentSales).map(({ id, at, item, why, note }) => (
                <li key={id}>
                  <div className="tx-row">
                    <span className="tx-body">
                      <b data-nolang="1">{item}</b>
                      <small>
                        <Tag>{why}</Tag> <span>{madeOn(at)}</span>
                        {note && (
                          <>
                            {" · "}
                            <TypedText text={note} />
                          </>
                        )}
                      </small>
                    </span>
                    <button
                      type="button"
                      className="tx-iconbtn"
                      aria-label="حذف"
                      onClick={() => void onChange((sales) => removeRecord(sales, id))}
                    >
                      <Glyph n="x" />
                    </button>
                  </div>
                </li>
              ))}
            </ul>
          </Group>
        </>
      )}
    </>
  );
}
