import { useState } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import { PartySearch } from "../../core/pickers/PartySearch.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Party } from "../../core/records/party.ts";
import { classes } from "../../kit/classes.ts";
import { Dialog } from "../../kit/Dialog.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { HeldCart } from "./cart.ts";
import { HeldCarts } from "./HeldCarts.tsx";

export interface TillChoicesProps {
  customers: readonly Party[];
  /** Absent for a cash sale. */
  customer: Party | undefined;
  onCustomer: (id: string) => void;
  /** Of the sale's currency. */
  boxes: readonly CashBox[];
  box: CashBox | undefined;
  onBox: (id: string) => void;
  /** Money comes in, and no box takes it yet. */
  isBoxMissing: boolean;
  held: readonly HeldCart[];
  onResume: (cart: HeldCart) => void;
  onDrop: (cart: HeldCart) => void;
}

const customerLabel = "البيع لمين؟";
const cashLabel = "نقدي (بدون حساب)";

/** Who buys, which box takes the money, and the carts that wait: each one touch away from the sum. */
export function TillChoices(props: TillChoicesProps) {
  const { customers, customer, onCustomer, boxes, box, onBox, isBoxMissing, held } = props;
  const [open, setOpen] = useState<"" | "customer" | "held">("");
  const close = () => setOpen("");
  // The last of them may just have been deleted.
  if (open === "held" && held.length === 0) close();
  useBackClose(open !== "", close);
  const choose = (id: string) => {
    close();
    onCustomer(id);
  };
  const boxChip = (id: string, label: string, isName: boolean) => {
    const isChosen = id === (box?.id ?? "");
    return (
      <label key={id} className={classes("tx-chip", isChosen && isBoxMissing && "is-wait")}>
        <input
          type="radio"
          name="pos-box"
          className="tx-sr"
          checked={isChosen}
          onChange={() => onBox(id)}
        />
        <span data-nolang={isName ? "1" : undefined}>{label}</span>
      </label>
    );
  };
  return (
    <div className="tx-till">
      <button
        type="button"
        className={classes("tx-chip is-who", customer && "is-account")}
        aria-label={`${customerLabel} ${customer?.name ?? cashLabel}`}
        onClick={() => setOpen("customer")}
      >
        <Glyph n="user" />
        <bdi data-nolang={customer && "1"}>{customer?.name ?? "نقدي"}</bdi>
        <Glyph n="dn" />
      </button>
      {boxes.length > 0 && (
        // Another customer or cart brings its box into sight at once: only after a touch on a box the styles wait.
        <fieldset
          key={open}
          className="tx-till-boxes"
          aria-label={customer ? "الدفعة تدخل خزينة (اختياري)" : "الفلوس تدخل أنهي خزينة / بنك"}
        >
          {customer && boxChip("", "بدون", false)}
          {boxes.map(({ id, name }) => boxChip(id, name, true))}
        </fieldset>
      )}
      {held.length > 0 && (
        <button
          type="button"
          className="tx-chip is-held"
          aria-label={`سلات معلقة (${held.length})`}
          onClick={() => setOpen("held")}
        >
          <Glyph n="pause" />
          <span>سلات معلقة</span> <bdi className="tx-n">{held.length}</bdi>
        </button>
      )}
      {open === "customer" && (
        <Dialog title={customerLabel} onClose={close}>
          {customers.length > 6 ? (
            <PartySearch
              label="العملاء"
              parties={customers}
              extras={[{ value: "", label: cashLabel }]}
              sup={undefined}
              onChoose={choose}
              onClose={close}
            />
          ) : (
            <>
              <PartyPicker
                label="العملاء"
                parties={customers}
                noneLabel={cashLabel}
                value={customer?.id ?? ""}
                onChange={choose}
                onRepeat={close}
              />
              <div className="tx-actions">
                <PlainButton variant="ghost" onClick={close}>
                  إغلاق
                </PlainButton>
              </div>
            </>
          )}
        </Dialog>
      )}
      {open === "held" && (
        <Dialog
          title={`سلات معلقة (${held.length})`}
          onClose={close}
          actions={
            <PlainButton variant="ghost" onClick={close}>
              إغلاق
            </PlainButton>
          }
        >
          <HeldCarts
            held={held}
            customerName={(id) => customers.find((other) => other.id === id)?.name}
            onDrop={props.onDrop}
            onResume={(cart) => {
              close();
              props.onResume(cart);
            }}
          />
        </Dialog>
      )}
    </div>
  );
}
