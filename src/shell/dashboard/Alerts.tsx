import { Fragment, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { useSettings } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { useLive } from "../../core/live.ts";
import type { RateRecord } from "../../core/records/money.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { dashboardAlerts } from "../../reports/figures/dashboardFigures.ts";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";
import { goToSection } from "../navigation/navigation.ts";

interface AlertsProps {
  showsMoney: boolean;
  rates: RateRecord | null;
  canOpen: (id: string) => boolean;
}

export function Alerts({ showsMoney, rates, canOpen }: AlertsProps) {
  const { customers, suppliers } = useParties();
  const items = useLive(stores.items);
  const cheques = useLive(stores.cheques);
  const shipments = useLive(stores.shipments);
  const deals = useLive(stores.deals);
  const { od: overdueDays } = useSettings();
  const alerts = useMemo(
    () =>
      dashboardAlerts({
        customers,
        suppliers,
        items,
        cheques,
        shipments,
        deals: deals.map(normalizeDeal),
        overdueDays,
        rates,
        showsMoney,
      }),
    [customers, suppliers, items, cheques, shipments, deals, overdueDays, rates, showsMoney],
  );
  return (
    <Group label="تنبيهات ومتابعة" heading>
      {alerts.length === 0 && <p>مفيش تنبيهات دلوقتي. كل حاجة تمام.</p>}
      <Rows>
        {alerts.map(({ icon, tone, title, text, isNames, target }) => (
          <Row
            key={title}
            tone={tone}
            icon={<NavIcon n={icon} />}
            title={title}
            small={
              <span data-nolang={isNames ? "1" : undefined}>
                {text.map((piece, i) => (
                  <Fragment key={i}>{piece}</Fragment>
                ))}
              </span>
            }
            end={canOpen(target) ? <Glyph n="fwd" /> : undefined}
            onClick={canOpen(target) ? () => goToSection(target) : undefined}
          />
        ))}
      </Rows>
    </Group>
  );
}
