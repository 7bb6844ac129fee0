import { useState } from "react";

import { recordAudit } from "../../core/access/auditLog.ts";
import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { Section } from "../../core/forms/Section.tsx";
import type { Party } from "../../core/records/party.ts";

/** Takes the whole account away, with its reason written down first. */
export function DeleteAccount({ party, onDelete }: { party: Party; onDelete: () => string }) {
  const [isAsking, setIsAsking] = useState(false);
  const remove = (reason: string) => {
    recordAudit("party", `حذف حساب ${party.name} (${party.e.length} حركة)`, reason);
    onDelete();
    setIsAsking(false);
  };
  return (
    <Section label="حذف العميل" heading>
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
