import { useState } from "react";

import { dateAndTime } from "../../core/language/dayTexts.ts";
import type { RateRecord } from "../../core/records/money.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { priceSources } from "./priceSources.ts";
import { adoptedRate, fetchUsdRates, type UsdRates } from "./usdRates.ts";

interface OnlineRatesBoxProps {
  /** The rate in force. */
  rate: RateRecord | null;
  /** The user's own currencies. */
  codes: readonly string[];
  onUse: (record: RateRecord) => boolean;
}

const patienceMs = 15_000;
const { name, site } = priceSources.rates;

/** Shows what a public service says, on request; only a second press makes it the rate in force. */
export function OnlineRatesBox({ rate, codes, onUse }: OnlineRatesBoxProps) {
  const [fetched, setFetched] = useState<UsdRates>();
  const [state, setState] = useState<"idle" | "busy" | "failed">("idle");

  const refresh = async () => {
    setState("busy");
    const answer = await fetchUsdRates(patienceMs);
    setState(answer ? "idle" : "failed");
    if (answer) setFetched(answer);
  };
  const adopt = () => {
    if (fetched && onUse(adoptedRate(fetched, rate, codes, new Date()))) setFetched(undefined);
  };

  return (
    <Group label="أسعار من الإنترنت" heading>
      {fetched && (
        <>
          <Figures
            columns={2}
            items={[
              { label: "جنيه لكل 1 $", value: fetched.rates.EGP?.toFixed(2) },
              { label: "دينار لكل 1 $", value: fetched.rates.KWD?.toFixed(4) ?? "-" },
            ]}
          />
          <p>
            سعر مرجعي يومي، مش سعر بنك أو سوق. آخر تحديث عند المصدر:{" "}
            <span>{fetched.updatedAt ? dateAndTime(fetched.updatedAt) : "مش معروف"}</span>. المصدر:{" "}
            <bdi data-nolang="1">{`${name} (${site})`}</bdi>.
          </p>
        </>
      )}
      {state === "failed" && (
        <Callout title="الأسعار ما اتجابتش" tone="bad" alert>
          مقدرتش أجيب الأسعار دلوقتي (النت أو الموقع). الأسعار اللي عندك زي ما هي، وتقدر تكتبها بإيدك
          تحت.
        </Callout>
      )}
      <div className="tx-actions">
        {fetched && (
          <PlainButton variant="secondary" onClick={adopt}>
            اعتمد الأسعار دي
          </PlainButton>
        )}
        <PlainButton
          variant={fetched ? "ghost" : "secondary"}
          disabled={state === "busy"}
          onClick={() => void refresh()}
        >
          {state === "busy" ? "بجيب..." : "تحديث الأسعار"}
        </PlainButton>
      </div>
      <p>
        الأسعار ما بتتغيّرش لوحدها. تضغط تحديث، تشوف، وتعتمد. وأي سعر تكتبه بإيدك بعد كده بيبقى هو
        الأحدث.
      </p>
    </Group>
  );
}
