import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import type { Change } from "../../core/records/change.ts";
import type { PriceList, PriceLists } from "../../core/records/priceLists.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { newId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { useRowCount } from "../../kit/useRowCount.ts";
import { filledByPercent, isFillPercent, withList, withoutList, withPrice } from "./priceLists.ts";
import { PriceRow } from "./PriceRow.tsx";

interface PriceListsScreenProps {
  pl: PriceLists;
  onChange: Change<PriceLists>;
  inv: readonly StockItem[];
}

/** Named sets of prices, such as wholesale, that the cashier can put in force. */
export function PriceListsScreen({ pl, onChange, inv }: PriceListsScreenProps) {
  const [chosenId, setChosenId] = useState("");
  const [name, setName] = useState("");
  const [isAdding, setIsAdding] = useState(false);
  const current = pl.lists.find(({ id }) => id === chosenId) ?? pl.lists[0];

  const add = () => {
    const list = { id: newId("pl"), name: name.trim() };
    const done = `اتعملت قائمة الأسعار: ${list.name}`;
    if (!onChange((now) => withList(now, list), { done })) return;
    setChosenId(list.id);
    setName("");
    setIsAdding(false);
  };
  return (
    <div className={current ? "tx-cols" : "tx-stack"}>
      {current && (
        <div className="tx-stack">
          <ListPrices
            key={current.id}
            list={current}
            prices={pl.px[current.id]}
            {...{ inv, onChange }}
          />
        </div>
      )}
      <aside className="tx-stack tx-first" data-noexp>
        <Group label="قوائم الأسعار" heading>
          {pl.lists.length > 0 && (
            <ChoiceRow
              label="القائمة"
              value={current?.id ?? ""}
              onChange={setChosenId}
              options={pl.lists.map((list) => ({
                value: list.id,
                label: <span data-nolang="1">{list.name}</span>,
              }))}
            />
          )}
          <p>
            اعمل قائمة (مثلا جملة أو تجزئة) وحط لكل صنف سعره فيها. في الكاشير بتختار القائمة والأسعار
            بتتحط لوحدها. الصنف اللي مالوش سعر في القائمة بياخد سعر الكاشير العادي. مفيش أسعار بتتحط
            من عندي.
          </p>
        </Group>
        <NewRecord label="قائمة أسعار جديدة" isOpen={isAdding} onOpen={setIsAdding} keeps>
          <TextField
            label="اسم قائمة جديدة"
            placeholder="مثال: جملة"
            value={name}
            onChange={setName}
          />
          <div className="tx-actions">
            <Button disabled={!name.trim()} onClick={add}>
              أضف القائمة
            </Button>
            {!name.trim() && <MissingNote text="اكتب الاسم" />}
          </div>
        </NewRecord>
      </aside>
    </div>
  );
}

interface ListPricesProps extends Omit<PriceListsScreenProps, "pl"> {
  list: PriceList;
  /** Item id → price. */
  prices: Record<string, number> | undefined;
}

const shownAtFirst = 60;

function ListPrices({ list, prices, inv, onChange }: ListPricesProps) {
  const [search, setSearch] = useState("");
  const [percentText, setPercentText] = useState("");
  const [most, setMost] = useRowCount(shownAtFirst);
  // Blocked items are not sold.
  const found = useMemo(
    () => inv.filter(({ blk, name }) => !blk && name.includes(search.trim())),
    [inv, search],
  );
  const percent = typedAmount(percentText);

  const fill = () => {
    if (!isFillPercent(percent)) return;
    const count = inv.filter(({ sp = 0 }) => sp > 0).length;
    const share = Math.abs(percent);
    onChange((now) => filledByPercent(now, list.id, inv, percent), {
      done:
        percent > 0
          ? `اتحسبت أسعار ${count} صنف من سعر الكاشير بزيادة ${share}%.`
          : `اتحسبت أسعار ${count} صنف من سعر الكاشير بخصم ${share}%.`,
    });
  };
  const setPrice = (itemId: string, price: number | undefined) =>
    void onChange((now) => withPrice(now, list.id, itemId, price), { isTyping: true });
  return (
    <>
      <Group
        label={
          <>
            {"أسعار: "}
            <span data-nolang="1">{list.name}</span>
          </>
        }
        heading
      >
        <div className="tx-fields" data-noexp>
          <NumberField
            label="حساب سريع من سعر الكاشير بنسبة % (سالب = خصم)"
            placeholder="مثال: -10"
            unit="%"
            value={percentText}
            onChange={setPercentText}
          />
          <Button variant="secondary" disabled={percent === 0} onClick={fill}>
            احسب لكل الأصناف
          </Button>
        </div>
        <TextField
          label="بحث عن صنف"
          value={search}
          onChange={(text) => {
            setSearch(text);
            setMost(shownAtFirst);
          }}
        />
        <LongList
          items={found.slice(0, most)}
          render={(item) => (
            <PriceRow key={item.id} item={item} price={prices?.[item.id]} onPrice={setPrice} />
          )}
        />
        {found.length > most && (
          <Button variant="secondary" wide onClick={() => setMost(Infinity)}>
            {`اعرض أكتر (${found.length - most})`}
          </Button>
        )}
      </Group>
      <DeleteList list={list} onChange={onChange} />
    </>
  );
}

function DeleteList({ list, onChange }: Pick<ListPricesProps, "list" | "onChange">) {
  const [isAsking, setIsAsking] = useState(false);
  if (!isAsking)
    return (
      <div className="tx-actions">
        <Button variant="ghost" onClick={() => setIsAsking(true)}>
          مسح القائمة دي
        </Button>
      </div>
    );
  const remove = (reason: string) => {
    onChange((now) => withoutList(now, list.id), {
      what: `مسح قائمة أسعار ${list.name}`.trim(),
      why: reason,
      done: "اتمسحت القائمة (أسعار الكاشير الأساسية زي ما هي).",
    });
  };
  return (
    <Group label="مسح القائمة دي">
      <DeleteReasonPrompt
        label="سبب مسح قائمة الأسعار (إجباري)"
        onOk={remove}
        onNo={() => setIsAsking(false)}
      />
    </Group>
  );
}
