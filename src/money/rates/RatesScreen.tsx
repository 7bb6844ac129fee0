import { DateField } from "../../core/forms/DateField.tsx";
import { useLive } from "../../core/live.ts";
import type { RateRecord } from "../../core/records/money.ts";
import { currencyName, currencySymbol, latestRateRow } from "../../core/values/currencies.ts";
import { parseDayMonth } from "../../core/values/dates.ts";
import { entryOf } from "../../core/values/nameTable.ts";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { OnlineRatesBox } from "./OnlineRatesBox.tsx";
import { rateForm, typedRate } from "./rateForm.ts";

interface RatesScreenProps {
  /** Oldest first. */
  rates: readonly RateRecord[];
  /** The user's own currencies. */
  codes: readonly string[];
  onAdd: (record: RateRecord) => boolean;
}

const shownRecords = 30;

export function RatesScreen({ rates, codes, onAdd }: RatesScreenProps) {
  const form = useLive(rateForm);
  const current = latestRateRow(rates);
  const record = typedRate(form, current, codes);
  const save = () => {
    if (record && onAdd(record)) rateForm.set({ d: form.d, rates: {} });
  };
  const field = (code: string, label: string, placeholder?: string) => (
    <NumberField
      key={code}
      label={label}
      placeholder={placeholder}
      value={entryOf(form.rates, code) ?? ""}
      onChange={(text) => rateForm.set({ ...form, rates: { ...form.rates, [code]: text } })}
    />
  );
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        {current && (
          <Hero
            low
            label="آخر سعر: جنيه لكل 1 $"
            value={current.EGP || "-"}
            parts={[{ label: "آخر سعر: دينار لكل 1 $", value: current.KWD || "-" }]}
          />
        )}
        <OnlineRatesBox rate={current} codes={codes} onUse={onAdd} />
        <Group label="أسعار الصرف" heading>
          <p>
            اكتب كام وحدة من العملة تساوي دولار واحد. البرنامج يستخدم آخر سعر مسجل لتحويل الأرصدة
            للدولار في لوحة المتابعة.
          </p>
          <div className="tx-fields">
            <DateField
              label="التاريخ"
              value={form.d}
              onChange={(d) => rateForm.set({ ...form, d })}
              read={parseDayMonth}
            />
            {field("EGP", "جنيه مقابل 1 دولار")}
            {field("KWD", "دينار مقابل 1 دولار", "مثال 0.31")}
            {codes.map((code) => field(code, `${currencyName(code)} مقابل 1 دولار`))}
          </div>
          <div className="tx-actions">
            <PlainButton disabled={!record} onClick={save}>
              حفظ السعر
            </PlainButton>
          </div>
        </Group>
      </div>
      <aside className="tx-stack">
        <Group label="سجل الأسعار" heading>
          {rates.length === 0 && <p>لا توجد أسعار بعد.</p>}
          <Rows>
            {rates
              .slice(-shownRecords)
              .reverse()
              .map((rate, index) => (
                <Row
                  key={rates.length - index}
                  title={<bdi className="tx-n">{rate.d || "بدون تاريخ"}</bdi>}
                  end={<Rates rate={rate} />}
                />
              ))}
          </Rows>
        </Group>
      </aside>
    </div>
  );
}

const Rates = ({ rate: { EGP, KWD, x = {} } }: { rate: RateRecord }) => (
  <>
    {`${EGP || "-"} ج، ${KWD || "-"} د.ك`}
    {Object.entries(x).map(([code, rate]) => ` ، ${rate} ${currencySymbol(code)}`)}
  </>
);
