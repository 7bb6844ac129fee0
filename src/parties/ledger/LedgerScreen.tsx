import { type ReactNode, useCallback, useMemo, useState, useEffect, useRef } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { BalanceBadge } from "../../core/forms/BalanceBadge.tsx";
import { LinePanel } from "../../core/forms/LinePanel.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { useLastLines } from "../../core/forms/useLastLines.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Along } from "../../core/records/change.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, sumBy } from "../../core/values/numbers.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import type { PartyDetails } from "../details/partyDetails.ts";
import { PartyDetailsCard } from "../details/PartyDetailsCard.tsx";
import { DeleteAccount } from "./DeleteAccount.tsx";
import { EntryEditor } from "./EntryEditor.tsx";
import { LedgerTable } from "./LedgerTable.tsx";
import type { NewEntry } from "./newEntry.ts";
import { NewEntryArea } from "./NewEntryArea.tsx";
import { PendingCheques } from "./PendingCheques.tsx";

export interface LedgerScreenProps {
  c: Party;
  boxes: readonly CashBox[];
  items: readonly StockItem[];
  /** The party's cheques that wait for their day. */
  pend: readonly Cheque[];
  /** When its debt is to be collected, as the shell put it together. */
  coll: ReactNode;
  onAdd: (entry: NewEntry, along: Along) => boolean;
  onEdit: (entry: LedgerEntry) => boolean;
  onDel: (entryId: string, reason: string) => boolean;
  onDelCustomer: (partyId: string, reason: string) => boolean;
  onEditParty: (details: PartyDetails) => boolean;
  /** Opens the statement; absent while there is none. */
  onStatement?: (() => void) | undefined;
}

/** The account of one customer or supplier: what stands open, how it came to that, and the next entry. */
export function LedgerScreen(props: LedgerScreenProps) {
  const { c, boxes, items, pend, coll, onAdd, onEdit, onDel, onDelCustomer } = props;
  const { onEditParty, onStatement } = props;
  return (
    <>
      <AccountTotals party={c} onStatement={onStatement} />
      <PendingCheques cheques={pend} />
      {coll}
      <div className="tx-flow">
        <Entries key={c.id} party={c} items={items} onEdit={onEdit} onDel={onDel} />
        <NewEntryArea
          party={c}
          boxes={boxes}
          items={items}
          onAdd={onAdd}
          onEditParty={onEditParty}
        />
      </div>
      <Section label={c.k === "s" ? "بيانات المورد" : "بيانات العميل"} heading>
        <PartyDetailsCard key={c.id} c={c} onEditParty={onEditParty} />
      </Section>
      <DeleteAccount key={`delete ${c.id}`} party={c} onDelete={onDelCustomer} />
    </>
  );
}

interface EntriesProps extends Pick<LedgerScreenProps, "items" | "onEdit" | "onDel"> {
  party: Party;
}

/** A touch on a line offers to correct or delete it. */
function Entries({ party, items, onEdit, onDel }: EntriesProps) {
  const [openId, setOpenId] = useState("");
  const { last, olderButton } = useLastLines(party.e.length);
  const open = useCallback(
    ({ id }: { id: string }) => setOpenId((now) => (now === id ? "" : id)),
    [],
  );
  // On a wide screen the form at the foot would lie on the newest lines.
  const table = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!matchMedia("(min-width: 1000px)").matches) return undefined;
    const frame = requestAnimationFrame(() => table.current?.scrollIntoView({ block: "nearest" }));
    return () => cancelAnimationFrame(frame);
  }, []);
  const entry = openId ? party.e.find(({ id }) => id === openId) : undefined;
  const close = () => setOpenId("");
  return (
    <Section label="كشف الحساب" heading actions={olderButton}>
      {party.e.length > 0 ? (
        <div ref={table} className="tx-scroll">
          <LedgerTable
            party={party}
            last={last}
            openId={openId}
            onOpen={hasRight("del") ? open : undefined}
            panel={
              entry && (
                <LinePanel
                  key={openId}
                  onDelete={(reason) => onDel(openId, reason) && close()}
                  onClose={close}
                  editor={
                    <EntryEditor entry={entry} items={items} onSave={onEdit} onClose={close} />
                  }
                />
              )
            }
          />
        </div>
      ) : (
        <p>لا توجد حركات بعد. أضف أول حركة من الأسفل.</p>
      )}
    </Section>
  );
}

function AccountTotals({
  party,
  onStatement,
}: {
  party: Party;
  onStatement: (() => void) | undefined;
}) {
  const debit = useMemo(() => sumBy(party.e, ({ db }) => db), [party]);
  const credit = useMemo(() => sumBy(party.e, ({ cr }) => cr), [party]);
  const symbol = currencySymbol(party.cur);
  return (
    <section className="tx-hero is-low" aria-label="الرصيد الحالي">
      <div>
        <small>الرصيد الحالي</small>
        <strong className="tx-hero-fig">
          <BalanceBadge v={partyBalance(party)} cur={party.cur} />
        </strong>
      </div>
      <dl className="tx-parts">
        <div>
          <dt>إجمالي المدين</dt>
          <dd>
            <Sum value={formatMoney(debit)} unit={symbol} />
          </dd>
        </div>
        <div>
          <dt>إجمالي الدائن</dt>
          <dd>
            <Sum value={formatMoney(credit)} unit={symbol} />
          </dd>
        </div>
      </dl>
      {onStatement && (
        <PlainButton wide onClick={onStatement}>
          <Glyph n="send" s={20} />
          كشف حساب جاهز للإرسال أو الطباعة
        </PlainButton>
      )}
    </section>
  );
}
