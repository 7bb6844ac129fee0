import { useCallback } from "react";

import type { Party } from "../../core/records/party.ts";
import { Group } from "../../kit/Group.tsx";
import { NewPartyForm, type NewPartyFormProps } from "./NewPartyForm.tsx";
import { PartyList } from "./PartyList.tsx";
import { PartyRow } from "./PartyRow.tsx";

export interface SuppliersScreenProps extends NewPartyFormProps {
  suppliers: readonly Party[];
  onOpen: (partyId: string) => void;
}

export function SuppliersScreen({ suppliers, onOpen, onAdd }: SuppliersScreenProps) {
  const row = useCallback(
    (party: Party, index: number) => (
      <PartyRow key={party.id} party={party} number={index + 1} onOpen={onOpen} />
    ),
    [onOpen],
  );
  return (
    <>
      {suppliers.length === 0 && <p>أضف أول مورد من الأسفل.</p>}
      <NewPartyForm isFirst={suppliers.length === 0} onAdd={onAdd} />
      {suppliers.length > 0 && (
        <Group label="" aria-label="الموردين">
          <PartyList items={suppliers} render={row} />
        </Group>
      )}
    </>
  );
}
