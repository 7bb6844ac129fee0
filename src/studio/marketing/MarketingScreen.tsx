/*
 * Switches between four tabs: messages to customers, representatives, their sales and payments,
 * and the commission report. The last three read one normalized copy of the data, and the two that
 * edit also get setData and a way to show a short message.
 */
import { useCallback, useState } from "react";

import { refused, type Tell } from "../../core/messages.ts";
import type { Change } from "../../core/records/change.ts";
import { type MarketingData, normalizeMarketingData } from "../../core/records/marketing.ts";
import type { Party } from "../../core/records/party.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import { CommissionReport } from "./CommissionReport.tsx";
import { MessagesTab } from "./MessagesTab.tsx";
import { RepSales } from "./RepSales.tsx";
import { SalesReps } from "./SalesReps.tsx";

interface MarketingScreenProps {
  parties: readonly Party[];
  data: MarketingData;
  setData: Change<MarketingData>;
  onMsg: Tell;
}

/** What the tabs of the commissions share. */
export interface RepBookProps {
  data: MarketingData;
  setData: Change<MarketingData>;
  showBriefly: (text: string) => void;
}

/**
 * "as const" makes the values a union that types the tab state. A new entry also needs its own
 * line in the JSX below, or its tab stays empty.
 */
const tabs = [
  { value: "msg", label: "رسائل تسويقية" },
  { value: "reps", label: "المندوبين" },
  { value: "sales", label: "عمليات وعمولات" },
  { value: "rep", label: "التقرير" },
] as const;

/** Messages to customers, and what sales representatives earn. Nothing here is posted to an account. */
export function MarketingScreen({ parties, data, setData, onMsg }: MarketingScreenProps) {
  // Only the chosen tab is mounted, so leaving a tab drops whatever was typed in its forms but not
  // saved.
  const [tab, setTab] = useState<(typeof tabs)[number]["value"]>("msg");
  // Keeps the same function for as long as onMsg is the same.
  const showBriefly = useCallback((text: string) => onMsg(refused(text, 2500)), [onMsg]);
  // The tabs get the normalized data, not the raw prop, so they can read its lists without
  // checking them again.
  const book = { data: normalizeMarketingData(data), setData, showBriefly };
  return (
    <>
      <Tabs label="التسويق والعمولات" tabs={tabs} value={tab} onChange={setTab} />
      {tab === "msg" && <MessagesTab parties={parties} />}
      {tab === "reps" && <SalesReps {...book} />}
      {tab === "sales" && <RepSales {...book} onAddRep={() => setTab("reps")} />}
      {tab === "rep" && <CommissionReport data={book.data} />}
      <p className="tx-soft">
        رسائل تسويقية جاهزة لعملائك تبعتها واتساب، وسجل مندوبين ومسوّقين وعمولاتهم. كل الأرقام من اللي
        بتدخله إنت، ومفيش حاجة بتتسجل في حسابات العملاء.
      </p>
    </>
  );
}
