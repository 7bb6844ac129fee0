import { type ReactNode, useCallback, useMemo, useState } from "react";

import type { Along, Change } from "../../core/records/change.ts";
import type { CustomerOrder, OrderState } from "../../core/records/followUp.ts";
import type { Party } from "../../core/records/party.ts";
import { changeRecord, removeRecord } from "../../core/values/recordIndex.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useRowCount } from "../../kit/useRowCount.ts";
import { withNewest } from "../withNewest.ts";
import { NewOrder } from "./NewOrder.tsx";
import { OrderCard, orderStateOptions } from "./OrderCard.tsx";
import {
  countOrders,
  filterOrders,
  isOpenOrder,
  type OrderView,
  runningState,
  withRep,
} from "./orders.ts";

interface OrdersBoardProps {
  /** Newest first. */
  rows: readonly CustomerOrder[];
  onChange: Change<CustomerOrder[]>;
  /** For suggestions only. */
  parties: readonly Party[];
}

const firstPage = 80;

/** Customers' orders, from the moment they are taken until they are delivered. Nothing is posted. */
export function OrdersBoard({ rows, onChange, parties }: OrdersBoardProps) {
  const [view, setView] = useState<OrderView>("open");
  const [chosenRep, setRep] = useState("");
  const [shown, setShown] = useRowCount(firstPage);
  const [openId, setOpenId] = useState("");
  const counts = useMemo(() => countOrders(rows), [rows]);
  const reps = useMemo(() => [...counts.reps.keys()], [counts]);
  // His last order may just have gone to somebody else.
  const rep = counts.reps.has(chosenRep) ? chosenRep : "";
  const found = useMemo(() => filterOrders(rows, { view, rep }), [rows, view, rep]);

  const add = useCallback(
    (order: CustomerOrder) =>
      onChange((orders) => withNewest(orders, order, isOpenOrder), {
        done: `اتسجل الطلب: ${order.what} (${order.who}).`,
      }),
    [onChange],
  );
  const changeOrder = useCallback(
    (orderId: string, change: (order: CustomerOrder) => CustomerOrder, along?: Along) =>
      void onChange((orders) => changeRecord(orders, orderId, change), along),
    [onChange],
  );
  const setState = useCallback(
    (order: CustomerOrder, st: OrderState) => {
      // A card that leaves the view says where it went.
      const stays = filterOrders([{ ...order, st }], { view, rep: "" }).length > 0;
      const done = stays ? undefined : `الطلب بقى «${st}»: ${order.what} (${order.who}).`;
      changeOrder(order.id, (newest) => ({ ...newest, st }), { done });
    },
    [changeOrder, view],
  );
  const setOrderRep = useCallback(
    (orderId: string, name: string) => changeOrder(orderId, (order) => withRep(order, name)),
    [changeOrder],
  );
  const remove = useCallback(
    ({ id, who, what }: CustomerOrder, why: string) =>
      void onChange((orders) => removeRecord(orders, id), {
        what: `حذف طلب: ${who} ${what}`.trim(),
        why,
      }),
    [onChange],
  );
  const card = (order: CustomerOrder) => (
    <OrderCard
      key={order.id}
      order={order}
      reps={reps}
      isOpen={openId === order.id}
      onOpen={setOpenId}
      onState={setState}
      onRep={setOrderRep}
      onDelete={remove}
    />
  );
  const page = found.slice(0, shown);
  return (
    <div className="tx-stack">
      <NewOrder parties={parties} reps={reps} onAdd={add} />
      <div className="tx-order-filters">
        <Chips<OrderView>
          label="عرض"
          value={view}
          onChange={(next) => {
            setView(next);
            setShown(firstPage);
          }}
          options={[
            { value: "open", label: "الشغّال", count: counts.open },
            ...orderStateOptions.map(({ value }) => ({
              value,
              label: value,
              count: counts.states.get(value) ?? 0,
            })),
            { value: "all", label: "الكل", count: rows.length },
          ]}
        />
        {reps.length > 0 && (
          <Chips
            label="المندوب"
            value={rep}
            onChange={(next) => {
              setRep(next);
              setShown(firstPage);
            }}
            options={[
              { value: "", label: "الكل" },
              ...[...counts.reps].map(([name, count]) => ({
                value: name,
                label: <span data-nolang="1">{name}</span>,
                count,
              })),
            ]}
          />
        )}
      </div>
      {found.length === 0 && <Empty title="مفيش طلبات في العرض ده." />}
      {view === "open" ? (
        <div className="tx-board">
          {orderStateOptions.slice(0, 3).map(({ value, tone }) => (
            <OrderColumn key={value} state={value} tone={tone}>
              {page.filter((order) => runningState(order) === value).map(card)}
            </OrderColumn>
          ))}
        </div>
      ) : (
        <div className="tx-board">{page.map(card)}</div>
      )}
      {found.length > shown && (
        <PlainButton variant="secondary" onClick={() => setShown(shown + firstPage)}>
          اعرض أكتر
        </PlainButton>
      )}
    </div>
  );
}

function OrderColumn({
  state,
  tone,
  children,
}: {
  state: OrderState;
  tone: string;
  children: readonly ReactNode[];
}) {
  if (children.length === 0) return null;
  return (
    <section>
      <h2 className={`is-${tone}`}>
        <span>{state}</span>
        <small>{children.length}</small>
      </h2>
      {children}
    </section>
  );
}
