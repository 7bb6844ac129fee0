import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewBar } from "../../core/forms/NewBar.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { dayAndMonth } from "../../core/language/dayTexts.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { newId } from "../../core/values/ids.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { sectionNames } from "../items/sectionNames.ts";
import { BatchTransferForm } from "../moves/BatchTransferForm.tsx";
import { WarehouseName } from "../WarehouseName.tsx";
import { StockValue } from "./StockValue.tsx";
import type { WarehousesPanelProps } from "./WarehousesPanel.tsx";
import { sortedWarehouses, warehouseSummary } from "./warehouseSummary.ts";

interface WarehouseListProps extends Omit<WarehousesPanelProps, "branches" | "onOpen"> {
  /** With the main one; absent where there are no branches to see. */
  branchCount: number | undefined;
  onWarehouse: (id: string) => void;
  onView: (view: "all" | "sections" | "branches") => void;
}

export function WarehouseList(props: WarehouseListProps) {
  const { items, whs, onChange, onWhs, branchCount, onWarehouse, onView } = props;
  const [isMoving, setIsMoving] = useState(false);
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        {whs.length > 1 && isMoving && (
          <BatchTransferForm {...{ items, whs, onChange }} onClose={() => setIsMoving(false)} />
        )}
        <Group label="المخازن" heading>
          <div className="tx-actions">
            <PlainButton variant="secondary" compact onClick={() => onView("all")}>
              كل المخازن في مكان واحد
            </PlainButton>
            <PlainButton variant="secondary" compact onClick={() => onView("sections")}>
              {`القسم (${sectionNames(items).all.length})`}
            </PlainButton>
            {branchCount !== undefined && (
              <PlainButton
                variant="secondary"
                compact
                className="tx-m-br"
                onClick={() => onView("branches")}
              >
                {`الفروع (${branchCount})`}
              </PlainButton>
            )}
          </div>
          <Rows>
            {sortedWarehouses(items, whs).map((warehouse) => {
              const { count, value, last } = warehouseSummary(items, warehouse.id);
              return (
                <Row
                  key={warehouse.id}
                  icon={<NavIcon n="wh" />}
                  title={
                    <>
                      <WarehouseName warehouse={warehouse} />
                      {count === 0 && (
                        <>
                          {" "}
                          <Tag>فاضي</Tag>
                        </>
                      )}
                    </>
                  }
                  small={
                    <>
                      <span>
                        {"الأصناف: "}
                        <bdi className="tx-n">{count}</bdi>
                      </span>
                      {" · "}
                      <span>{last ? `آخر حركة: ${dayAndMonth(last)}` : "لا حركات"}</span>
                    </>
                  }
                  end={<StockValue value={value} />}
                  endSmall="قيمة المخزون"
                  onClick={() => onWarehouse(warehouse.id)}
                />
              );
            })}
          </Rows>
          {whs.length === 1 && (
            <p>
              لسه عندك مخزن واحد. لو أضفت مخازن تقدر تختار المخزن في كل فاتورة وكل حركة وتنقل بينهم.
            </p>
          )}
        </Group>
      </div>
      <aside className="tx-stack">
        {whs.length > 1 && !isMoving && (
          <PlainButton variant="secondary" wide onClick={() => setIsMoving(true)}>
            نقل بضاعة بين المخازن
          </PlainButton>
        )}
        <NewWarehouse whs={whs} onWhs={onWhs} />
      </aside>
    </div>
  );
}

function NewWarehouse({ whs, onWhs }: Pick<WarehouseListProps, "whs" | "onWhs">) {
  const [isOpen, setIsOpen] = useState(false);
  const [text, setText] = useState("");
  const name = text.trim();
  useBackClose(isOpen, () => setIsOpen(false));
  if (!isOpen) return <NewBar label="+ مخزن جديد" onNew={() => setIsOpen(true)} />;
  const add = () => {
    if (!onWhs((list) => [...list, { id: newId("w"), name }])) return;
    setText("");
    setIsOpen(false);
  };
  return (
    <Group label="">
      <TextField
        label="مخزن جديد"
        placeholder="مثال: مخزن بلبيس، مخزن الكويت"
        value={text}
        onChange={setText}
        autoFocus
      />
      <div className="tx-actions">
        <PlainButton disabled={!name || whs.some((other) => other.name === name)} onClick={add}>
          إضافة المخزن
        </PlainButton>
        <PlainButton variant="ghost" onClick={() => setIsOpen(false)}>
          إلغاء
        </PlainButton>
        {!name && <MissingNote text="اكتب الاسم" />}
      </div>
    </Group>
  );
}
