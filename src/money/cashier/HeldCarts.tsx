import { formatClockTime } from "../../core/values/dates.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { HeldCart } from "./cart.ts";

interface HeldCartsProps {
  held: readonly HeldCart[];
  customerName: (id: string) => string | undefined;
  onResume: (cart: HeldCart) => void;
  onDrop: (cart: HeldCart) => void;
}

export function HeldCarts({ held, customerName, onResume, onDrop }: HeldCartsProps) {
  return (
    <ul className="tx-lines">
      {held.map((cart) => (
        <li key={cart.id} className="tx-line">
          <span>
            {`${cart.cart.length} صنف · `}
            <bdi className="tx-n">{formatClockTime(cart.at)}</bdi>
            {cart.cust && (
              <>
                {" · "}
                <b data-nolang="1">{customerName(cart.cust)}</b>
              </>
            )}
          </span>
          <span className="tx-edit">
            <PlainButton variant="secondary" compact onClick={() => onResume(cart)}>
              استكمال
            </PlainButton>
            <PlainButton variant="ghost" compact onClick={() => onDrop(cart)}>
              حذف
            </PlainButton>
          </span>
        </li>
      ))}
    </ul>
  );
}
