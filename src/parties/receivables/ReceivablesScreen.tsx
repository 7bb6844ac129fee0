import { useState } from "react";

import { Tabs } from "../../kit/Tabs.tsx";
import { BalancesTab, type ReceivablesTabProps } from "./BalancesTab.tsx";
import { DebtAgesTab } from "./DebtAgesTab.tsx";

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
