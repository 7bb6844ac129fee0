import { type ReactNode, useEffect, useMemo, useState } from "react";

import { useStoredState } from "../../core/storage/storedState.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { priceSources } from "../rates/priceSources.ts";
import {
  emptyMarket,
  fetchMarket,
  goldGrams,
  marketAges,
  type MarketAnswer,
  type MarketCache,
  marketCacheKey,
  mergeMarket,
  readMarket,
} from "./marketPrices.ts";
import { formatMarketTime, marketCoins, marketCurrencies, marketMetals } from "./marketTables.ts";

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
            <span>آخر تحديث ناجح:</span> <Time of={last} />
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
      {hasPrices && (
        <div className="tx-market">
          <Currencies {...market} />
          <Metals {...market} />
          <Coins {...market} />
          <Gold {...market} />
        </div>
      )}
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

const Time = ({ of }: { of: number }) => <span>{formatMarketTime(of)}</span>;

const written = (price: number, decimals = 2) =>
  price.toLocaleString("en-US", {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  });
const Pounds = ({ price, decimals }: { price: number; decimals?: number }) => (
  <Sum value={written(price, decimals)} unit="ج" />
);
const Dollars = ({ price, decimals }: { price: number; decimals?: number }) => (
  <bdi className="tx-n">${written(price, decimals)}</bdi>
);

interface SourceProps {
  of: { name: string; site: string };
  children?: ReactNode;
}

const Source = ({ of: { name, site }, children }: SourceProps) => (
  <p>
    <span>المصدر:</span> <bdi data-nolang="1">{`${name} (${site})`}</bdi>. {children}
  </p>
);

function Currencies({ fx, fxT, fxSrc }: MarketCache) {
  const pound = fx?.EGP;
  if (!fx || !pound) return null;
  return (
    <Group label="أسعار العملات (كل 1 وحدة بالجنيه المصري)" heading>
      <p>
        <span>آخر تحديث عندك:</span> <Time of={fxT} />
        {". "}
        <span>الأسعار دي بتتحدث مرة في اليوم عند المصدر مش لحظية</span>
        {fxSrc > 0 && (
          <>
            {" ("}
            <span>تحديث المصدر:</span> <Time of={fxSrc} />)
          </>
        )}
        .
      </p>
      <Rows>
        <Row title="دولار أمريكي" end={<Pounds price={pound} />} />
        {marketCurrencies.map(([code, name]) => {
          const rate = code === "EGP" ? undefined : fx[code];
          return rate && <Row key={code} title={name} end={<Pounds price={pound / rate} />} />;
        })}
      </Rows>
      <Source of={priceSources.rates} />
    </Group>
  );
}

function Metals({ met }: MarketCache) {
  if (Object.keys(met).length === 0) return null;
  return (
    <Group label="المعادن (بالدولار للأونصة العالمية)" heading>
      <Rows>
        {marketMetals.map(([symbol, name]) => {
          const quote = met[symbol];
          return (
            quote && (
              <Row
                key={symbol}
                title={name}
                small={<Updated t={quote.t} />}
                end={<Dollars price={quote.p} />}
              />
            )
          );
        })}
      </Rows>
      <Source of={priceSources.metals}>السعر العالمي للأونصة (31.1035 جرام).</Source>
    </Group>
  );
}

const Updated = ({ t }: { t: number }) => (
  <>
    <span>آخر تحديث:</span> <Time of={t} />
  </>
);

function Coins({ cr }: MarketCache) {
  if (Object.keys(cr).length === 0) return null;
  return (
    <Group label="العملات الرقمية (بالدولار وبالجنيه)" heading>
      <p>
        أسعار حية من السوق العالمي للاسترشاد بس، وبتتغير بسرعة. مش سعر شراء ولا بيع، ومش بتدخل في
        الدفاتر. الجنيه من السعر اللي بيرجعه المصدر.
      </p>
      <Rows>
        {marketCoins.map(([id, symbol, name]) => {
          const quote = cr[id];
          return (
            quote && (
              <Row
                key={id}
                title={
                  <>
                    <span>{name}</span> <bdi>({symbol})</bdi>
                  </>
                }
                small={<Updated t={quote.t} />}
                end={<Dollars price={quote.usd} decimals={quote.usd < 10 ? 4 : 2} />}
                endSmall={<Pounds price={quote.egp} decimals={quote.egp < 10 ? 3 : 2} />}
              />
            )
          );
        })}
      </Rows>
      <Source of={priceSources.coins} />
    </Group>
  );
}

function Gold({ met: { XAU: ounce }, fx }: MarketCache) {
  if (!ounce) return null;
  return (
    <Group label="جرام الدهب (محسوب للاسترشاد)" heading>
      <p>
        <span>
          محسوب من سعر الأونصة العالمية للاسترشاد بس، ومش سعر تداول ولا سعر محل. مفيهوش مصنعية ولا
          ضريبة.
        </span>{" "}
        <span>آخر تحديث للأونصة:</span> <Time of={ounce.t} />.
      </p>
      <Rows>
        {goldGrams(ounce.p, fx?.EGP).map(({ carat, usd, egp }) => (
          <Row
            key={carat}
            title={`عيار ${carat}`}
            end={<Dollars price={usd} />}
            endSmall={
              egp && (
                <>
                  <span>تقريبًا</span> <Pounds price={egp} />
                </>
              )
            }
          />
        ))}
      </Rows>
    </Group>
  );
}
