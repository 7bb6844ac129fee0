import { type ReactNode, useState } from "react";

import { PaperHead } from "../../core/forms/PaperHead.tsx";
import { hasDesktopSave } from "../../core/host/host.ts";
import { langPrefs } from "../../core/language/language.ts";
import { translateFor } from "../../core/language/translate.ts";
import { printPage } from "../../core/paper/outlets.ts";
import type { WeighTicket } from "../../core/records/money.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatQuantity } from "../../core/values/numbers.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { inTons, kilograms, tons } from "./weighTexts.ts";

interface WeighTicketViewProps {
  ticket: WeighTicket;
  onClose: () => void;
}

/** The ticket on paper, for the driver and the file. */
export function WeighTicketView({ ticket, onClose }: WeighTicketViewProps) {
  const [language] = useState(langPrefs.doc);
  const say = (text: string) => translateFor(language, text);
  const { no, d, tm, dir, pn, veh, drv, item, w1, w2, net, amt, cur, by } = ticket;
  const weight = (kilos: number | undefined) =>
    kilos === undefined ? "-" : <Sum value={formatQuantity(kilos)} unit={say(kilograms)} />;
  return (
    <div className="tx-stack tx-document">
      <article
        className="tx-paper is-classic"
        data-look="orig"
        data-nolang="1"
        lang={language}
        dir={language === "en" ? "ltr" : "rtl"}
      >
        <header>
          <PaperHead language={language} />
        </header>
        <h2>{say("تذكرة وزن")}</h2>
        <p className="tx-paper-meta">
          <span>
            {say("رقم")}: <bdi className="tx-n">{no}</bdi>
          </span>
          <span>
            {say("التاريخ")}: <bdi className="tx-n">{`${d} ${tm}`}</bdi>
          </span>
        </p>
        <p className="tx-paper-party">
          <small>{say(dir === "out" ? "بيع إلى" : "شراء من")}</small>
          <b>
            <bdi>{pn}</bdi>
          </b>
        </p>
        <dl className="tx-sums">
          <Line label={say("رقم السيارة")}>{veh}</Line>
          {drv && (
            <Line label={say("السائق")}>
              <bdi>{drv}</bdi>
            </Line>
          )}
          <Line label={say("الصنف")}>
            <bdi>{item}</bdi>
          </Line>
          <Line label={say("الوزنة الأولى")}>{weight(w1)}</Line>
          <Line label={say("الوزنة الثانية")}>{weight(w2)}</Line>
          <Line label={say("الصافي")} isTotal>
            {weight(net)}
          </Line>
          {net !== undefined && (
            <Line label={say("بالطن")}>
              <Sum value={inTons(net)} unit={say(tons)} />
            </Line>
          )}
          {amt !== undefined && (
            <Line label={say("القيمة")}>
              <Sum value={formatMoney(amt)} unit={say(currencySymbol(cur))} />
            </Line>
          )}
        </dl>
        <div className="ac-sign">
          <div>{say("السائق")}</div>
          <div>
            {say("مسؤول الميزان")}
            {by && `: ${by}`}
          </div>
        </div>
      </article>
      <div className="tx-actions ac-noprint">
        {hasDesktopSave() && (
          <PlainButton onClick={() => printPage(`تذكرة وزن ${no}`)}>طباعة / حفظ PDF</PlainButton>
        )}
        <PlainButton variant="secondary" onClick={onClose}>
          رجوع
        </PlainButton>
      </div>
    </div>
  );
}

interface LineProps {
  label: string;
  isTotal?: boolean;
  children: ReactNode;
}

const Line = ({ label, isTotal, children }: LineProps) => (
  <div className={isTotal ? "is-total" : undefined}>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </div>
);
