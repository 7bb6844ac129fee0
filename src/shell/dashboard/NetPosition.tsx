import { loggedInUser } from "../../core/access/currentUser.ts";
import { weekdayAndDay } from "../../core/language/dayTexts.ts";
import { useLive } from "../../core/live.ts";
import { baseCurrency, currencySymbols } from "../../core/values/currencies.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { useStartOfDay } from "../../core/values/useToday.ts";
import { Hero } from "../../kit/Hero.tsx";
import type { netPosition } from "../../reports/figures/dashboardFigures.ts";

interface NetPositionProps {
  position: ReturnType<typeof netPosition>;
  showsMoney: boolean;
}

/** The figure for which the program is opened in the morning. */
export function NetPosition({
  position: { net, receivables, treasury, payables },
  showsMoney,
}: NetPositionProps) {
  const user = useLive(loggedInUser);
  const day = useStartOfDay();
  const unit = showsMoney ? currencySymbols[baseCurrency] : undefined;
  const money = (amount: number) => (showsMoney ? formatSigned(amount) : "••••");
  const part = (label: string, amount: number) => ({
    label,
    value: money(amount),
    unit,
    // An overdrawn treasury takes no room in the bar.
    share: showsMoney ? Math.max(0, amount) : undefined,
  });
  return (
    <Hero
      label="صافي المركز"
      value={money(net)}
      unit={unit}
      top={
        <>
          <b>
            {"أهلاً "}
            {user ? <span data-nolang="1">{user.name}</span> : "بيك"}
          </b>
          <small>{weekdayAndDay(new Date(day))}</small>
        </>
      }
      parts={[part("لنا", receivables), part("الخزينة", treasury), part("علينا", payables)]}
    >
      <small className="tx-hero-note">لنا عند العملاء + الخزينة - علينا للموردين</small>
    </Hero>
  );
}
