import { useCallback, useState } from "react";

import { NewBar } from "../../core/forms/NewBar.tsx";
import { useOwnPage } from "../../core/navigation/useOwnPage.ts";
import type { Change } from "../../core/records/change.ts";
import type { ProductionOrder } from "../../core/records/production.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { changeRecord, findRecord, removeRecord } from "../../core/values/recordIndex.ts";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Row } from "../../kit/Row.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { newProductionOrder, productionCost } from "./productionCost.ts";
import { ProductionOrderView } from "./ProductionOrderView.tsx";

export interface ProductionScreenProps {
  /** Newest first. */
  rows: readonly ProductionOrder[];
  onChange: Change<ProductionOrder[]>;
  inv: readonly StockItem[];
  /** Move the goods of an order, and take the movements back. */
  onExecute: (orderId: string) => boolean;
  onUndo: (orderId: string) => boolean;
}

/** Runs of making goods: what they really cost, and what they take out of the stock and put in. */
export function ProductionScreen(props: ProductionScreenProps) {
  const { rows, onChange, inv, onExecute, onUndo } = props;
  const [openId, setOpenId] = useState("");
  const open = findRecord(rows, openId);
  const row = useCallback(
    (order: ProductionOrder) => (
      <OrderRow
        key={order.id}
        order={order}
        product={findRecord(inv, order.fin)}
        onOpen={setOpenId}
      />
    ),
    [inv],
  );
  useOwnPage(open?.id, () => setOpenId(""));

  if (open)
    return (
      <ProductionOrderView
        key={open.id}
        order={open}
        inv={inv}
        onChange={(fields) =>
          onChange(
            (orders) => changeRecord(orders, open.id, (order) => ({ ...order, ...fields })),
            { isTyping: true },
          )
        }
        onExecute={() => onExecute(open.id)}
        onUndo={() => onUndo(open.id)}
        onDelete={() =>
          void onChange((orders) => removeRecord(orders, open.id), { done: "اتمسح الأمر." })
        }
        onClose={() => setOpenId("")}
      />
    );

  const add = () => {
    const id = newId("pr");
    const now = Date.now();
    if (onChange((orders) => [newProductionOrder(orders, id, now), ...orders])) setOpenId(id);
  };
  return (
    <>
      <NewBar label="+ أمر تصنيع جديد" heading="أوامر التصنيع" onNew={add} />
      {rows.length > 0 && (
        <Group label="الأوامر" heading>
          <LongList items={rows} render={row} />
        </Group>
      )}
      <p className="tx-soft">
        اعمل أمر لكل تشغيلة: اختار الخامات والكميات، واكتب الأجور والكهربا والإهلاك بأرقامك إنت.
        التطبيق بيحسب تكلفة الوحدة الحقيقية، وعند التنفيذ بيخصم الخامات من المخزن ويضيف المنتج
        التام.
      </p>
    </>
  );
}

interface OrderRowProps {
  order: ProductionOrder;
  product: StockItem | undefined;
  onOpen: (orderId: string) => void;
}

function OrderRow({ order, product, onOpen }: OrderRowProps) {
  const { id, no, cur, done, dd = "" } = order;
  const { q, tot, unit } = productionCost(order);
  return (
    <Row
      title={
        <>
          {`أمر ${no}`}
          {product && (
            <>
              {": "}
              <span data-nolang="1">{product.name}</span>
            </>
          )}
        </>
      }
      small={
        <>
          {done ? <Tag tone="in">{`اتنفذ ${dd}`}</Tag> : <Tag tone="wait">مسودة</Tag>}
          {q > 0 && (
            <>
              {" · "}
              {`${formatQuantity(q)} وحدة`}
            </>
          )}
          {tot > 0 && (
            <>
              {" · "}
              {"تكلفة الوحدة "}
              <bdi>{moneyText(unit, cur)}</bdi>
            </>
          )}
        </>
      }
      onClick={() => onOpen(id)}
    />
  );
}
