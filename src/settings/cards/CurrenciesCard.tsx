import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import type { Tell } from "../../core/messages.ts";
import type { Settings } from "../../core/records/settings.ts";
import { builtinCurrencyNames } from "../../core/values/currencies.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TextField } from "../../kit/TextField.tsx";
import {
  addCurrency,
  type ChangeSettings,
  currencyCodes,
  currencyTexts,
  removeCurrency,
  renameCurrency,
} from "../settingsRules.ts";

interface CurrenciesCardProps {
  currencies: Settings["cur"];
  /** Codes that amounts in the books are told in; undefined while they are being looked for. */
  used: readonly string[] | undefined;
  onSave: ChangeSettings;
  onMsg: Tell;
}

const blank = { code: "", name: "", symbol: "" };

export function CurrenciesCard({ currencies, used, onSave, onMsg }: CurrenciesCardProps) {
  const [draft, setDraft] = useState(blank);
  const codes = currencyCodes(currencies);
  const draftField = (name: keyof typeof blank) => ({
    value: draft[name],
    onChange: (text: string) => setDraft({ ...draft, [name]: text }),
  });
  const add = () => {
    const next = addCurrency(currencies, draft);
    if (typeof next === "string") {
      onMsg(next);
      return;
    }
    const isStored = onSave((settings) => ({ ...settings, cur: { ...next, ...settings.cur } }), {
      done: "تمت إضافة العملة. سجّل سعرها من صفحة أسعار الصرف.",
      forMs: 2500,
    });
    if (isStored) setDraft(blank);
  };
  const textField = (code: string, name: "n" | "s", label: string) => (
    <TextField
      label={`${label} ${code}`}
      value={currencyTexts(currencies, code)[name]}
      onChange={(text) =>
        onSave((settings) => renameCurrency(settings, code, { [name]: text }), { isTyping: true })
      }
    />
  );
  return (
    <Group label="إدارة العملات" heading>
      <p>
        الدولار والجنيه والدينار موجودين دايما. تقدر تغيّر اسم أو رمز أي عملة، وتضيف عملات جديدة.
        البرنامج مش بيخمّن أسعار الصرف: سجّل سعر كل عملة جديدة بنفسك من صفحة أسعار الصرف.
      </p>
      <Rows>
        {codes.map((code) => {
          const { n: name, s: symbol } = currencyTexts(currencies, code);
          const isOwn = !Object.hasOwn(builtinCurrencyNames, code);
          const isUsed = used?.includes(code);
          return (
            <Row
              key={code}
              title={code}
              small={
                <>
                  <span data-nolang={code in currencies ? "1" : undefined}>{name || code}</span>
                  {" — "}
                  <span data-nolang="1">{symbol || code}</span>
                  {isUsed && " — مستخدمة"}
                </>
              }
              end={
                isOwn &&
                used &&
                (isUsed ? (
                  <small className="tx-soft">مستخدمة في حسابات</small>
                ) : (
                  <Button
                    variant="ghost"
                    compact
                    onClick={() => onSave((settings) => removeCurrency(settings, code))}
                  >
                    حذف
                  </Button>
                ))
              }
            />
          );
        })}
      </Rows>
      <hr />
      <div className="tx-fields">
        <TextField label="كود العملة (مثال SAR)" {...draftField("code")} />
        <TextField label="الاسم (مثال ريال سعودي)" {...draftField("name")} />
        <TextField label="الرمز (مثال ر.س)" {...draftField("symbol")} />
      </div>
      <div className="tx-actions">
        <Button variant="secondary" onClick={add}>
          إضافة عملة
        </Button>
      </div>
      <hr />
      <b>تعديل اسم أو رمز عملة:</b>
      {codes.map((code) => (
        <div key={code} className="tx-fields is-pair">
          {textField(code, "n", "اسم")}
          {textField(code, "s", "رمز")}
        </div>
      ))}
    </Group>
  );
}
