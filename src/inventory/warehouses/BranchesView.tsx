import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Button } from "../../core/forms/Button.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import { mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencyName, currencySymbol, sumByCurrency } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { BranchesAccess, ChangeList } from "../stockAccess.ts";
import { WarehouseName } from "../WarehouseName.tsx";
import { sortedWarehouses, warehouseSummary } from "./warehouseSummary.ts";

interface BranchesViewProps extends BranchesAccess {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  onWhs: ChangeList<Warehouse>;
  onWarehouse: (id: string) => void;
  onClose: () => void;
}

/** Has no record of its own: whatever names no branch belongs to it. */
const mainBranch = { id: "", name: "الفرع الرئيسي" };

const boxWords = { cash: "خزينة", bank: "بنك", wallet: "محفظة" };
const boxLabel = ({ ty = "cash", name }: CashBox) => `${boxWords[ty]}: ${name}`;

/** Which warehouses and cash accounts belong together. A branch is only a mark on them. */
export function BranchesView(props: BranchesViewProps) {
  const { items, whs, brs, onBrs, cashBoxes, onWarehouse, onClose } = props;
  const sorted = sortedWarehouses(items, whs);
  return (
    <>
      <Group
        label="الفروع"
        heading="الفروع: مخازن وخزائن كل فرع"
        actions={
          <Button variant="secondary" compact onClick={onClose}>
            رجوع للمخازن
          </Button>
        }
      >
        <p>
          تقسيم للعرض بس: الفرع علامة على المخزن أو الخزينة. مفيش حاجة اتنقلت ولا اتدمجت، وأي مخزن أو
          خزينة من غير فرع بتظهر تحت "الفرع الرئيسي".
        </p>
      </Group>
      <div className="tx-cols">
        <div className="tx-stack">
          {[mainBranch, ...brs].map(({ id, name }) => (
            <BranchCard
              key={id}
              id={id}
              name={name}
              items={items}
              whs={sorted.filter(({ br = "" }) => br === id)}
              boxes={cashBoxes.filter(({ br = "" }) => br === id)}
              onWarehouse={onWarehouse}
              onDelete={() => onBrs((list) => list.filter((branch) => branch.id !== id))}
            />
          ))}
        </div>
        <aside className="tx-stack">
          <NewBranch brs={brs} onBrs={onBrs} />
          {brs.length > 0 && <BranchChoices {...props} />}
        </aside>
      </div>
    </>
  );
}

interface BranchCardProps extends Pick<BranchesViewProps, "items" | "whs" | "onWarehouse"> {
  id: string;
  name: string;
  boxes: readonly CashBox[];
  onDelete: () => void;
}

function BranchCard({ id, name, items, whs, boxes, onWarehouse, onDelete }: BranchCardProps) {
  // Who keeps the stock sees where the boxes belong, and not what lies in them.
  const seesSums = hasRight("cash");
  const totals = sumByCurrency(seesSums ? boxes : [], (box) => ({
    cur: box.cur,
    amount: cashBalance(box),
  }));
  const isEmpty = whs.length + boxes.length === 0;
  return (
    <Group label={`${whs.length} مخزن · ${boxes.length} خزينة`} heading={name}>
      {isEmpty ? (
        <>
          <p>مفيش مخازن أو خزائن في الفرع ده لسه.</p>
          {id !== mainBranch.id && (
            <div className="tx-actions">
              <Button variant="danger" compact onClick={onDelete}>
                حذف الفرع
              </Button>
            </div>
          )}
        </>
      ) : (
        <Rows>
          {whs.map((warehouse) => (
            <Row
              key={warehouse.id}
              icon={<NavIcon n="wh" />}
              title={<WarehouseName warehouse={warehouse} />}
              end={`${warehouseSummary(items, warehouse.id).count} صنف`}
              onClick={() => onWarehouse(warehouse.id)}
            />
          ))}
          {boxes.map((box) => (
            <Row
              key={box.id}
              icon={<NavIcon n="cash" />}
              title={
                <>
                  <span>{boxWords[box.ty ?? "cash"]}</span>
                  {": "}
                  <span data-nolang="1">{box.name}</span>
                </>
              }
              end={seesSums ? <Balance amount={cashBalance(box)} cur={box.cur} /> : undefined}
            />
          ))}
          {[...totals].map(([cur, total]) => (
            <Row
              key={cur}
              title={`إجمالي ${currencyName(cur)}`}
              end={<Balance amount={total} cur={cur} />}
            />
          ))}
        </Rows>
      )}
    </Group>
  );
}

const Balance = ({ amount, cur }: { amount: number; cur: string }) => (
  <span className={amount < 0 ? "tx-is-out" : undefined}>
    <Sum value={formatSigned(amount)} unit={currencySymbol(cur)} />
  </span>
);

function NewBranch({ brs, onBrs }: Pick<BranchesViewProps, "brs" | "onBrs">) {
  const [text, setText] = useState("");
  const name = text.trim();
  const add = () => {
    if (onBrs((list) => [...list, { id: newId("b"), name }])) setText("");
  };
  return (
    <Group label="">
      <TextField
        label="فرع جديد"
        placeholder="مثال: فرع بلبيس، فرع الكويت"
        value={text}
        onChange={setText}
      />
      <div className="tx-actions">
        <Button disabled={!name || brs.some((branch) => branch.name === name)} onClick={add}>
          إضافة الفرع
        </Button>
        {!name && <MissingNote text="اكتب الاسم" />}
      </div>
    </Group>
  );
}

function BranchChoices({ whs, onWhs, brs, cashBoxes, onCashBr }: BranchesViewProps) {
  const options = [mainBranch, ...brs].map(({ id, name }) => ({
    value: id,
    label: name,
    isName: id !== mainBranch.id,
  }));
  const place = (id: string, branchId: string) =>
    onWhs((list) =>
      list.map((warehouse) => {
        if (warehouse.id !== id) return warehouse;
        const { br: _, ...plain } = warehouse;
        return branchId ? { ...plain, br: branchId } : plain;
      }),
    );
  return (
    <Group label="تحديد فرع لكل مخزن وخزينة" heading>
      {whs
        .filter(({ id }) => id !== mainWarehouse.id)
        .map(({ id, name, br = "" }) => (
          <SelectField
            key={id}
            label={`مخزن: ${name}`}
            value={br}
            onChange={(branchId) => place(id, branchId)}
            options={options}
          />
        ))}
      {cashBoxes.map((box) => (
        <SelectField
          key={box.id}
          label={boxLabel(box)}
          value={box.br ?? ""}
          onChange={(branchId) => onCashBr(box.id, branchId)}
          options={options}
        />
      ))}
    </Group>
  );
}
