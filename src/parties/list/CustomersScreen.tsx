import { useCallback, useDeferredValue, useMemo } from "react";

import { findPartyChoices } from "../../core/pickers/findParties.ts";
import type { Party } from "../../core/records/party.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { usePrepared } from "../../core/values/usePrepared.ts";
import { useStartOfDay } from "../../core/values/useToday.ts";
import { Group } from "../../kit/Group.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { customerDebtAges, debtAgeing } from "../debtAges.ts";
import { BalanceCard } from "./BalanceCard.tsx";
import { NewPartyForm, type NewPartyFormProps } from "./NewPartyForm.tsx";
import { PartyList } from "./PartyList.tsx";
import { PartyRow } from "./PartyRow.tsx";

export interface CustomersScreenProps extends NewPartyFormProps {
  customers: readonly Party[];
  /** By currency, what customers owe (`on`), how many of them do (`n`), and what they are owed (`we`). */
  totals: Record<string, { on: number; n: number; we: number }>;
  search: string;
  onSearch: (text: string) => void;
  onOpen: (partyId: string) => void;
}

export function CustomersScreen(props: CustomersScreenProps) {
  const { customers, totals, search, onSearch, onOpen, onAdd } = props;
  // The letter stands in its field before the list is drawn anew.
  const wanted = useDeferredValue(search);
  const found = useMemo(() => findPartyChoices(customers, wanted), [customers, wanted]);
  // An age depends on the day: a page left open overnight works it out anew.
  const day = useStartOfDay();
  const areDebtsRead = usePrepared(
    customers,
    useCallback((party: Party) => debtAgeing(party, new Date(day)), [day]),
  );
  const ageing = useMemo(
    () => (areDebtsRead ? customerDebtAges(customers, new Date(day)) : undefined),
    [areDebtsRead, customers, day],
  );
  const row = useCallback(
    (party: Party, index: number) => (
      <PartyRow key={party.id} party={party} number={index + 1} onOpen={onOpen} />
    ),
    [onOpen],
  );
  return (
    <>
      {Object.entries(totals).map(([cur, total]) => (
        <BalanceCard key={cur} cur={cur} {...total} ageing={ageing?.get(cur)} />
      ))}
      {customers.length === 0 && (
        <Group label="الأرصدة" heading>
          <p>أضف أول عميل من الأسفل.</p>
        </Group>
      )}
      <NewPartyForm isCustomer isFirst={customers.length === 0} onAdd={onAdd} />
      {customers.length > 0 && (
        <Group label="" aria-label="العملاء">
          <TextField
            label={`ابحث عن عميل (${formatCount(customers.length)})`}
            value={search}
            onChange={onSearch}
            placeholder="اكتب جزء من الاسم أو رقم الموبايل"
          />
          {wanted.trim() && found.length === 0 && <p>مفيش عميل بالاسم ده.</p>}
          <PartyList items={found} render={row} />
        </Group>
      )}
    </>
  );
}
