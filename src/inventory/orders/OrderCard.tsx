import { memo } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { madeOn } from "../../core/language/dayTexts.ts";
import type { CustomerOrder, OrderState } from "../../core/records/followUp.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { daysFromToday } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { DeleteFollowUp } from "../DeleteFollowUp.tsx";
import { StateLine, type StateOption } from "../StateLine.tsx";
import { isOpenOrder } from "./orders.ts";

export const orderStateOptions: readonly StateOption<OrderState>[] = [
  { value: "جديد", tone: "b" },
  { value: "بيتجهز", tone: "o" },
  { value: "اتشحن", tone: "p" },
  { value: "اتسلم", tone: "g" },
  { value: "اتلغى", tone: "r" },
];

interface OrderCardProps {
  order: CustomerOrder;
  reps: readonly string[];
  /** Its rep can be changed, and the order deleted. */
  isOpen: boolean;
  onOpen: (orderId: string) => void;
  onState: (order: CustomerOrder, state: OrderState) => void;
  onRep: (orderId: string, rep: string) => void;
  onDelete: (order: CustomerOrder, reason: string) => void;
}

export const OrderCard = memo(function OrderCard(props: OrderCardProps) {
  const { order, reps, isOpen, onOpen, onState, onRep, onDelete } = props;
  const { id, at, who, what, amt, cur, st, due, rep } = order;
  return (
    <article className="tx-order-card">
      <header>
        <b data-nolang="1">{who}</b>
        {amt !== undefined && (
          <b>
            <Sum value={formatMoney(amt)} unit={currencySymbol(cur)} />
          </b>
        )}
      </header>
      <bdi data-nolang="1">{what}</bdi>
      <div className="tx-order-facts">
        <small>
          <bdi>{madeOn(at)}</bdi>
          {due && (
            <>
              {" · "}
              {"تسليم "}
              <bdi className="tx-n">{due.replace(`/${new Date().getFullYear()}`, "")}</bdi>
              {isOpenOrder(order) && <DueWord due={due} />}
            </>
          )}
          {rep && (
            <>
              {" · "}
              {"مندوب: "}
              <span data-nolang="1">{rep}</span>
            </>
          )}
        </small>
        <button
          type="button"
          className="tx-iconbtn"
          aria-label="المزيد"
          aria-expanded={isOpen}
          onClick={() => onOpen(isOpen ? "" : id)}
        >
          <Glyph n="more" s={20} />
        </button>
      </div>
      <StateLine
        label="الحالة"
        states={orderStateOptions}
        value={st}
        onChange={(state) => onState(order, state)}
      />
      {isOpen && (
        <footer>
          {reps.length > 0 && (
            <SelectField
              label="المندوب"
              value={rep ?? ""}
              onChange={(name) => onRep(id, name)}
              options={[
                { value: "", label: "من غير مندوب" },
                ...reps.map((name) => ({ value: name, label: name, isName: true })),
              ]}
            />
          )}
          <DeleteFollowUp onDelete={(reason) => onDelete(order, reason)} />
        </footer>
      )}
    </article>
  );
});

/** What a running order has to be told about its day. */
function DueWord({ due }: { due: string }) {
  const days = daysFromToday(due);
  if (days === null || days > 0) return null;
  return (
    <>
      {" · "}
      {days === 0 ? (
        <span className="tx-is-wait">النهاردة</span>
      ) : (
        <span className="tx-is-out">فات ميعاده</span>
      )}
    </>
  );
}
