import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { Section } from "../../core/forms/Section.tsx";
import type { Party } from "../../core/records/party.ts";

interface DeleteAccountProps {
  party: Party;
  onDelete: (partyId: string, reason: string) => boolean;
}

/** Takes the whole account away. */
export function DeleteAccount({ party, onDelete }: DeleteAccountProps) {
  const [isAsking, setIsAsking] = useState(false);
  const remove = (reason: string) => {
    if (onDelete(party.id, reason)) setIsAsking(false);
  };
  return (
    <Section label="حذف العميل" heading data-noexp>
      {isAsking ? (
        <DeleteReasonPrompt
          label="سبب حذف الحساب وكل حركاته (إجباري)"
          onOk={remove}
          onNo={() => setIsAsking(false)}
        />
      ) : (
        <div className="tx-actions">
          <Button variant="ghost" className="tx-is-out" onClick={() => setIsAsking(true)}>
            حذف هذا العميل
          </Button>
        </div>
      )}
    </Section>
  );
}
