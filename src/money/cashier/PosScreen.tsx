import { useCallback, useEffect, useMemo, useRef, useState } from "react";

import { currentUser } from "../../core/access/currentUser.ts";
import { liveOfUser } from "../../core/live.ts";
import { good, type Tell } from "../../core/messages.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Along } from "../../core/records/change.ts";
import type { Party } from "../../core/records/party.ts";
import {
  type PosConfig,
  posConfigKey,
  type PosLogEntry,
  type PosSale,
} from "../../core/records/posSale.ts";
import type { PriceLists } from "../../core/records/priceLists.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { baseCurrency, currencySymbol } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { SelectField } from "../../kit/SelectField.tsx";
import { paidNote } from "../paidNote.ts";
import { BlockedAlert } from "./BlockedAlert.tsx";
import {
  addItem,
  cartInCurrency,
  type CartLine,
  cartQuantities,
  type HeldCart,
  keptCarts,
} from "./cart.ts";
import { CartPanel } from "./CartPanel.tsx";
import { focusField, focusQuantity, useCashierKeys } from "./cashierFocus.ts";
import { ItemFinder } from "./ItemFinder.tsx";
import { PayBar, SoldBar } from "./PayBar.tsx";
import { type PaymentChoice, PaymentPanel } from "./PaymentPanel.tsx";
import { PosDaySummary } from "./PosDaySummary.tsx";
import {
  buildLogEntry,
  buildReceipt,
  buildSale,
  nextSaleNumber,
  type PosReceipt,
  type SaleDraft,
} from "./sale.ts";
import { PreviewPanel, ReceiptPanel } from "./SalePanels.tsx";
import { boxInForce, missingInSale, saleBlock } from "./saleRules.ts";
import type { SheetLayout } from "./SaleSheet.tsx";
import { posTotals } from "./saleTotals.ts";
import { UnknownBarcode } from "./UnknownBarcode.tsx";

interface PosScreenProps {
  inv: readonly StockItem[];
  customers: readonly Party[];
  cash: readonly CashBox[];
  priceLists: PriceLists;
  /** VAT percent of the settings. */
  vatRate: number;
  /** Newest first. */
  posLog: readonly PosLogEntry[];
  /** Synchronised with other devices, which may sell too. */
  isShared?: boolean;
  onSale: (sale: PosSale) => boolean;
  onLog: (entry: PosLogEntry, along: Along) => boolean;
  onLink: (itemId: string, code: string) => boolean;
  /** Absent for a user who may not add items. */
  onNewItem?: (() => void) | undefined;
  onMsg: Tell;
}

const emptyCart: CartLine[] = [];
const noneHeld: HeldCart[] = [];
/** With the currency of its prices, and the id of who chose. */
type CartChoice = PaymentChoice & { priced: string; by: string | undefined };
const noChoice: CartChoice | null = null;
const noConfig: PosConfig = {};

/** The drawer that took the last cash: it mostly takes the next one too. */
const lastBox = liveOfUser("");

const newChoice = (): PaymentChoice => ({
  cust: "",
  cur: baseCurrency,
  box: lastBox.get(),
  disc: "",
  dtype: "a",
  vat: "y",
  paid: "",
});

/** Another cashier has another drawer. A customer who was deleted meanwhile leaves a cash sale at the same prices. */
function choiceOfCart(
  kept: Partial<CartChoice> | null,
  customers: readonly Party[],
): PaymentChoice {
  const choice = { ...newChoice(), ...kept };
  if (kept?.by !== currentUser()?.id) choice.box = lastBox.get();
  if (findRecord(customers, choice.cust)) return choice;
  const box = choice.box || lastBox.get();
  return { ...choice, cust: "", cur: kept?.priced ?? choice.cur, box };
}

/** The counter: from the scanned item to the receipt. */
export function PosScreen(props: PosScreenProps) {
  const {
    inv,
    customers,
    cash,
    priceLists,
    vatRate,
    posLog,
    isShared = false,
    onSale,
    onLog,
    onLink,
    onNewItem,
    onMsg,
  } = props;
  const [cart, setCart] = useStoredState("acct.pos.cart.v1", emptyCart);
  const [held, setHeld] = useStoredState("acct.pos.hold.v1", noneHeld);
  const [config, setConfig] = useStoredState(posConfigKey, noConfig);
  // Who pays what, and in which currency, belongs to the cart: without it the same prices would be another sale.
  const [cartChoice, setCartChoice] = useStoredState("acct.pos.pay.v1", noChoice);
  const hasGoods = cart.length > 0;
  // With the next cashier comes another customer, who would buy these goods too.
  const [left] = useState(() =>
    hasGoods && cartChoice?.by && cartChoice.by !== currentUser()?.id
      ? { id: newId("h"), at: Date.now(), cart, ...cartChoice }
      : undefined,
  );
  useEffect(() => {
    if (!left) return;
    setHeld((now) => (now.includes(left) ? now : [left, ...now].slice(0, keptCarts)));
    setCart(emptyCart);
  }, [left, setHeld, setCart]);
  const [choice, setChoice] = useState(() =>
    choiceOfCart(hasGoods && !left ? cartChoice : null, customers),
  );
  // What was typed for a cart goes with its last good: the next cart is somebody else's.
  if (!hasGoods && (choice.paid || choice.disc)) setChoice({ ...choice, paid: "", disc: "" });
  const [unknown, setUnknown] = useState<{ code: string; matches: readonly StockItem[] }>();
  const [override, setOverride] = useState("");
  const [isPreview, setPreview] = useState(false);
  const [receipt, setReceipt] = useState<PosReceipt>();
  const [layout, setLayout] = useState<SheetLayout>("a");
  const [isDayOpen, setDayOpen] = useState(false);
  const searchField = useRef<HTMLInputElement>(null);

  const priceList = priceLists.lists.find(({ id }) => id === config.pl);
  const listPrices = priceList && priceLists.px[priceList.id];
  const change = (fields: Partial<PaymentChoice>) => {
    const next = { ...choice, ...fields };
    const nextCur = findRecord(customers, next.cust)?.cur ?? next.cur;
    if (nextCur !== cur) setCart((now) => cartInCurrency(now, inv, nextCur, listPrices));
    setChoice((now) => ({ ...now, ...fields }));
  };

  const customer = customers.find(({ id }) => id === choice.cust);
  const isCredit = customer !== undefined;
  const cur = customer?.cur ?? choice.cur;
  useEffect(
    () => setCartChoice(hasGoods ? { ...choice, priced: cur, by: currentUser()?.id } : null),
    [setCartChoice, hasGoods, choice, cur],
  );
  const symbol = currencySymbol(cur);
  const boxes = useMemo(() => cash.filter((box) => box.cur === cur), [cash, cur]);
  const box = boxInForce(boxes, choice.box, isCredit);
  const rate = choice.vat === "y" ? vatRate : 0;
  const totals = posTotals(cart, { ...choice, rate, isCredit });
  const block = saleBlock(customer, cart, inv);
  const isBlocked = block !== undefined && block.text !== override;
  const missing = missingInSale(cart, totals, { ...choice, customer, boxes, box, cur });
  const isReady = cart.length > 0 && !isBlocked && !missing;
  const draft: SaleDraft = { cart, totals, customer, box, cur, vatRate };

  const quantities = useMemo(() => cartQuantities(cart), [cart]);

  const add = useCallback(
    (item: StockItem) => {
      setReceipt(undefined);
      setCart((now) => addItem(now, item, listPrices, cur));
    },
    [setCart, listPrices, cur],
  );
  const changeCart = useCallback(
    (next: (cart: CartLine[]) => CartLine[]) => {
      setReceipt(undefined);
      setCart(next);
    },
    [setCart],
  );
  const takeCode = useCallback(
    (code: string, matches: readonly StockItem[]) => {
      const [item] = matches;
      if (item && matches.length === 1) add(item);
      setUnknown(matches.length === 1 ? undefined : { code, matches });
    },
    [add],
  );
  const addFound = (item: StockItem) => {
    add(item);
    setUnknown(undefined);
  };

  const toSearch = useCallback(() => focusField(searchField.current), []);
  useCashierKeys(toSearch);
  useBackClose(isPreview && cart.length > 0, () => setPreview(false));

  const complete = () => {
    if (!isReady) return;
    const no = nextSaleNumber(posLog);
    const now = new Date();
    if (!onSale(buildSale(draft, no))) return;
    // The sale stands in the books from here on: a log that refuses must not leave its cart to be sold again.
    onLog(buildLogEntry(draft, no, now.getTime()), { done: "تم البيع", forMs: 2500 });
    setReceipt({ ...buildReceipt(draft, now), no });
    setCart(emptyCart);
    setOverride("");
    setPreview(false);
    window.scrollTo(0, 0);
    toSearch();
  };

  const hold = () => {
    const { vat: _, ...own } = { ...choice, priced: cur, by: currentUser()?.id };
    const parked = { id: newId("h"), at: Date.now(), cart, ...own };
    setHeld((now) => [parked, ...now].slice(0, keptCarts));
    setCart(emptyCart);
    change({ cust: "", box: lastBox.get() });
    onMsg(good("تم تعليق السلة", 2000));
  };
  const drop = ({ id }: HeldCart) => setHeld((now) => now.filter((one) => one.id !== id));
  const resume = (parked: HeldCart) => {
    if (cart.length > 0) {
      onMsg("السلة الحالية فيها أصناف. علّقها أو أتمم البيع الأول.");
      return;
    }
    const { id: _, at: _at, cart: goods, ...kept } = parked;
    setChoice(choiceOfCart({ vat: choice.vat, ...kept }, customers));
    setCart(goods);
    drop(parked);
  };

  const chooseCustomer = (cust: string) => change({ cust, box: cust ? "" : lastBox.get() });
  const chooseBox = (id: string) => {
    if (!isCredit) lastBox.set(id);
    change({ box: id });
  };

  const sheet = { layout, onLayout: setLayout, vatRate };
  const isSold = receipt !== undefined && cart.length === 0;
  return (
    <>
      <div className="tx-till-alerts">
        {block && isBlocked && (
          <BlockedAlert block={block} onOverride={() => setOverride(block.text)} />
        )}
        {unknown && (
          <UnknownBarcode
            key={unknown.code}
            {...unknown}
            items={inv}
            onPick={addFound}
            onClose={() => setUnknown(undefined)}
            onLink={(item) => onLink(item.id, unknown.code) && addFound(item)}
          />
        )}
      </div>
      <div className="tx-cols">
        <div className="tx-stack">
          {priceLists.lists.length > 0 && (
            <SelectField
              label="قائمة الأسعار"
              value={priceList?.id ?? ""}
              onChange={(pl) => setConfig((now) => ({ ...now, pl }))}
              options={[
                { value: "", label: "العادي" },
                ...priceLists.lists.map(({ id, name }) => ({
                  value: id,
                  label: name,
                  isName: true,
                })),
              ]}
            />
          )}
          <ItemFinder
            {...{ quantities, listPrices, config }}
            symbol={currencySymbol(baseCurrency)}
            items={inv}
            field={searchField}
            onAdd={add}
            onCode={takeCode}
            onWeigh={focusQuantity}
            onNewItem={onNewItem}
          />
        </div>
        <aside className="is-stuck tx-stack">
          {isPreview && cart.length > 0 && (
            <PreviewPanel
              {...sheet}
              receipt={buildReceipt(draft, new Date())}
              customer={customer?.name ?? ""}
              paysIntoBox={box !== undefined && totals.paid > 0}
              canComplete={isReady}
              onConfirm={complete}
              onBack={() => setPreview(false)}
            />
          )}
          {receipt && (
            <ReceiptPanel
              key={receipt.no}
              {...sheet}
              receipt={receipt}
              onMsg={onMsg}
              onClose={() => setReceipt(undefined)}
            />
          )}
          {/* Who keeps no stock types each item here. */}
          {(!isSold || inv.length === 0) && (
            <CartPanel {...{ cart, cur }} items={inv} onChange={changeCart} onDone={toSearch} />
          )}
          {cart.length > 0 && (
            <PaymentPanel
              {...{ choice, customer, cur, totals, vatRate }}
              onChange={change}
              onDone={complete}
            />
          )}
          <PosDaySummary log={posLog} isShared={isShared} open={isDayOpen} setOpen={setDayOpen} />
          {(cart.length > 0 || held.length > 0) && (
            <PayBar
              {...{ customers, customer, boxes, box, held, symbol }}
              count={cart.length}
              total={totals.total}
              paid={totals.paid}
              paidNote={paidNote({ kind: "inv", party: customer, ...totals, cur })}
              vat={vatRate > 0 ? rate : undefined}
              canComplete={isReady}
              missing={missing}
              isBoxMissing={cart.length > 0 && !box && (!isCredit || totals.paid > 0)}
              isBehindReceipt={isSold}
              onCustomer={chooseCustomer}
              onBox={chooseBox}
              onResume={resume}
              onDrop={drop}
              onHold={hold}
              onPreview={() => setPreview(true)}
              onComplete={complete}
            />
          )}
          {isSold && (
            <SoldBar receipt={receipt} onMsg={onMsg} onClose={() => setReceipt(undefined)} />
          )}
        </aside>
      </div>
    </>
  );
}
