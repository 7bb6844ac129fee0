import { useState } from "react";

import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { Due } from "../../core/records/due.ts";
import { keepsLanguage, type Party } from "../../core/records/party.ts";
import type { CollectionSettings } from "../../core/records/settings.ts";
import { currencySymbol, sumByCurrency } from "../../core/values/currencies.ts";
import { formatCount, formatMoney } from "../../core/values/numbers.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { useRowCount } from "../../kit/useRowCount.ts";
import { type CollectionAlert, collectionAlerts } from "../collectionAlerts.ts";
import { collectionStatusText } from "../collectionReminderText.ts";
import { ContactLog } from "./ContactLog.tsx";
import { ReminderCard } from "./ReminderCard.tsx";
import { TemplateEditor } from "./TemplateEditor.tsx";

export interface CollectionAlertsScreenProps {
  parties: readonly Party[];
  dues: readonly Due[];
  ct: CollectionSettings;
  onCt: (settings: CollectionSettings) => boolean;
  co: string;
}

const firstRows = 20;

/** Whose money is to be collected today: the latest first, one reminder open at a time. */
export function CollectionAlertsScreen(props: CollectionAlertsScreenProps) {
  const { parties, dues, ct, onCt, co } = props;
  const [openId, setOpenId] = useState<string>();
  const [rows, setRows] = useRowCount(firstRows);
  const alerts = collectionAlerts(parties, ct, dues);
  const isOn = ct.on !== false;
  const opened = alerts.find(({ c }) => c.id === openId) ?? (openId === "" ? undefined : alerts[0]);
  const left = alerts.length - rows;
  return (
    <>
      <Hero
        label="عملاء موعد تحصيلهم جه"
        value={formatCount(alerts.length)}
        parts={sumsToCollect(alerts)}
        low
      />
      <div className="tx-cols">
        <div className="tx-stack">
          {opened && (
            <ReminderCard
              key={opened.c.id}
              c={opened.c}
              i={opened.i}
              ct={ct}
              onCt={onCt}
              co={co}
              onSent={() => setOpenId(undefined)}
            />
          )}
          <Group label="مواعيد التحصيل" heading>
            {alerts.length === 0 && (
              <Empty title={isOn ? "مفيش تحصيل النهاردة." : "تنبيهات التحصيل مقفولة."}>
                {isOn && (
                  <>
                    <p>سجّل موعد تحصيل أو مدة سداد للعميل، والتنبيه يظهر هنا في يومه.</p>
                    <SectionButton to="due" />
                  </>
                )}
              </Empty>
            )}
            {alerts.length > 0 && (
              <Rows>
                {alerts.slice(0, rows).map(({ c, i }) => (
                  <Row
                    key={c.id}
                    title={<span data-nolang={keepsLanguage(c)}>{c.name}</span>}
                    small={collectionStatusText(i)}
                    end={<Sum value={formatMoney(i.b)} unit={currencySymbol(c.cur)} />}
                    selected={c === opened?.c}
                    onClick={() => setOpenId(c === opened?.c ? "" : c.id)}
                  />
                ))}
              </Rows>
            )}
            {left > 0 && (
              <PlainButton variant="secondary" wide onClick={() => setRows(rows + 100)}>
                {`عرض المزيد (${left} متبقي)`}
              </PlainButton>
            )}
          </Group>
        </div>
        <div className="tx-stack">
          <Group label="إعدادات التنبيه" heading>
            <Switch label="تنبيهات التحصيل" checked={isOn} onChange={(on) => onCt({ ...ct, on })} />
            <TemplateEditor ct={ct} onCt={onCt} />
          </Group>
          <ContactLog lines={ct.lg ?? []} />
        </div>
      </div>
    </>
  );
}

const sumsToCollect = (alerts: readonly CollectionAlert[]) =>
  [...sumByCurrency(alerts, ({ c, i }) => ({ cur: c.cur, amount: i.b }))].map(([cur, sum]) => ({
    label: "المطلوب تحصيله",
    value: formatMoney(sum),
    unit: currencySymbol(cur),
  }));
