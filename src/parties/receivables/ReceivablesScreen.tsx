import { useState } from "react";

import type { Party } from "../../core/records/party.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import { BalancesTab } from "./BalancesTab.tsx";
import { DebtAgesTab } from "./DebtAgesTab.tsx";

export interface ReceivablesTabProps {
  parties: readonly Party[];
  /** Shows a text until the next one; "" hides it. */
  onMsg: (text: string) => void;
}

interface ReceivablesScreenProps extends ReceivablesTabProps {
  /** The tab that is open first: balances or ages. */
  init: "bal" | "age";
}

const tabs = [
  { value: "bal", label: "أرصدة المستحقات" },
  { value: "age", label: "أعمار الديون" },
] as const;

/** What everybody owes us and we owe them, and for how long. It only reads. */
export function ReceivablesScreen({ init, ...props }: ReceivablesScreenProps) {
  const [tab, setTab] = useState(init);
  return (
    <>
      <Tabs label="المستحقات" tabs={tabs} value={tab} onChange={setTab} />
      {tab === "bal" ? <BalancesTab {...props} /> : <DebtAgesTab {...props} />}
    </>
  );
}
