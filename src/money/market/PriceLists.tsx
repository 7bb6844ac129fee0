import type { ReactNode } from "react";

import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { priceSources } from "../rates/priceSources.ts";
import { goldGrams, type MarketCache } from "./marketPrices.ts";
import { formatMarketTime, marketCoins, marketCurrencies, marketMetals } from "./marketTables.ts";

/** All known prices by kind, each with its source and its time. */
export const PriceLists = ({ market }: { market: MarketCache }) => (
  <div className="tx-market">
    <Currencies {...market} />
    <Metals {...market} />
    <Coins {...market} />
    <Gold {...market} />
  </div>
);

const Time = ({ of }: { of: number }) => <span>{formatMarketTime(of)}</span>;

const written = (price: number, decimals = 2) =>
  new Intl.NumberFormat("en-US", {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  }).format(price);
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
