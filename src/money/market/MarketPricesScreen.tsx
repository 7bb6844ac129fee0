import { useEffect, useMemo, useState } from "react";

import { useStoredState } from "../../core/storage/storedState.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import {
  emptyMarket,
  fetchMarket,
  marketAges,
  type MarketAnswer,
  marketCacheKey,
  mergeMarket,
  readMarket,
} from "./marketPrices.ts";
import { formatMarketTime } from "./marketTables.ts";
import { PriceLists } from "./PriceLists.tsx";

interface MarketPricesScreenProps {
  /** Minutes between two looks at the market. */
  everyMinutes: number;
}

const messages: Record<MarketAnswer["outcome"], string> = {
  all: "",
  part: "اتحدّث جزء من الأسعار بس. الباقي لسه بآخر قيمة محفوظة.",
  none: "مقدرتش أحدّث الأسعار. تأكد من النت وجرّب تاني.",
};

/** What currencies, metals and coins cost, to look at only: nothing here reaches the books. */
export function MarketPricesScreen({ everyMinutes }: MarketPricesScreenProps) {
  const { market, isBusy, message, refresh } = useMarket(everyMinutes);
  const { last, isOld } = marketAges(market, Date.now());
  const hasPrices = last > 0;
  const old = [
    isOld.fx && "(العملات من أكتر من يوم)",
    isOld.metals && "(المعادن من أكتر من 3 ساعات)",
    isOld.coins && "(العملات الرقمية من أكتر من ساعة)",
  ].filter((text) => text !== false);
  return (
    <>
      <Group label="أسعار العملات والمعادن والعملات الرقمية" heading>
        <p>
          أسعار للاسترشاد والعرض بس. مش بتتحول بيها أي مبالغ في الدفاتر، والجنيه هو الأساس وكل عملة
          لوحدها.
        </p>
        <div className="tx-actions">
          <PlainButton busy={isBusy} onClick={refresh}>
            {isBusy ? "جاري التحديث..." : "تحديث الأسعار دلوقتي"}
          </PlainButton>
        </div>
        {message && <Callout alert title={message} />}
        {hasPrices ? (
          <p>
            <span>آخر تحديث ناجح:</span> <span>{formatMarketTime(last)}</span>
            {". "}
            <span>{`بيتحدث تلقائي لما تفتح الشاشة ولما النت يرجع وكل ${everyMinutes} دقايق وهي مفتوحة.`}</span>
          </p>
        ) : (
          <Empty title="الأسعار محتاجة إنترنت. اتصل بالنت واضغط تحديث." />
        )}
        {old.length > 0 && (
          <Callout alert title="الأسعار المعروضة قديمة">
            {old.map((text) => (
              <span key={text}>
                <span>{text}</span>{" "}
              </span>
            ))}
            <span>
              دي آخر أسعار اتجابت من المصدر، مش أسعار الدلوقتي. اتصل بالنت وهتتحدث لوحدها.
            </span>
          </Callout>
        )}
      </Group>
      {hasPrices && <PriceLists market={market} />}
    </>
  );
}

/** The stored prices, asked for anew when the screen opens, when the network comes back, and every few minutes. */
function useMarket(everyMinutes: number) {
  const [stored, setStored] = useStoredState<unknown>(marketCacheKey, emptyMarket);
  const market = useMemo(() => readMarket(stored), [stored]);
  const [running, setRunning] = useState(0);
  const [message, setMessage] = useState("");
  const [refresh] = useState(() => async () => {
    setRunning((count) => count + 1);
    setMessage("");
    const { fresh, outcome } = await fetchMarket();
    if (outcome !== "none") setStored((known: unknown) => mergeMarket(readMarket(known), fresh));
    setMessage(messages[outcome]);
    setRunning((count) => count - 1);
  });
  useEffect(() => {
    const refreshOnline = () => {
      if (navigator.onLine) void refresh();
    };
    refreshOnline();
    const timer = setInterval(refreshOnline, everyMinutes * 60_000);
    addEventListener("online", refreshOnline);
    return () => {
      clearInterval(timer);
      removeEventListener("online", refreshOnline);
    };
  }, [everyMinutes, refresh]);
  return { market, isBusy: running > 0, message, refresh: () => void refresh() };
}
