import { useMemo } from "react";

import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, round2, sumBy } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { Sum } from "../../kit/Sum.tsx";
import type { DueNow } from "./alreadyPaid.ts";
import { dueAmountText } from "./dueActions.ts";
import { daysLeft, dueTime, isPaid, partyNameOf } from "./dueBook.ts";
import { openPlans } from "./instalments.ts";
import { ShareBar } from "./ShareBar.tsx";

interface InstalmentPlansProps {
  dues: readonly Due[];
  parties: readonly Party[];
  /** Lists the dues of a party. */
  onShow: (partyName: string) => void;
}

/** How far each sale in instalments is paid, and what comes next. */
export function InstalmentPlans({ dues, parties, onShow }: InstalmentPlansProps) {
  const plans = useMemo(
    () => openPlans(dues).map((plan) => plan.sort((a, b) => dueTime(a) - dueTime(b))),
    [dues],
  );
  if (plans.length === 0) return null;
  return (
    <Group label={`خطط التقسيط (${plans.length})`} heading>
      <ul className="tx-rows">
        {plans.map((plan) => (
          <Plan
            key={plan[0]!.plan}
            plan={plan}
            name={partyNameOf(plan[0]!, parties)}
            onShow={onShow}
          />
        ))}
      </ul>
    </Group>
  );
}

interface PlanProps {
  plan: readonly Due[];
  name: string;
  onShow: (partyName: string) => void;
}

function Plan({ plan, name, onShow }: PlanProps) {
  const today = new Date();
  const done = plan.filter(isPaid);
  const pending = plan.filter((due) => !isPaid(due));
  const late = pending.filter((due) => (daysLeft(due, today) ?? 0) < 0).length;
  const { cur } = plan[0]!;
  const unit = currencySymbol(cur);
  const left = sumBy(pending, ({ amt }) => amt);
  const paid = sumBy(plan, ({ st, amt, asked = amt }: DueNow) => (st === "d" ? amt : asked - amt));
  const next = pending[0]!;
  return (
    <li>
      <button type="button" className="tx-row tx-fact-row" onClick={() => onShow(name)}>
        <span className="tx-body">
          <b data-nolang="1">{name}</b>
          <small>{`${done.length} من ${plan.length} اتسددت`}</small>
        </span>
        <span className="tx-sum">
          <Sum value={formatMoney(round2(left))} unit={unit} />
          <small>متبقي</small>
        </span>
        <ShareBar done={done.length} all={plan.length} />
        <small className="tx-soft">
          {late > 0 && (
            <>
              <span className="tx-is-out">{`${late} قسط متأخر`}</span>
              {" · "}
            </>
          )}
          {"القسط الجاي "}
          <bdi className="tx-n">{next.due}</bdi>
          {" · "}
          <bdi>{dueAmountText(next)}</bdi>
        </small>
        <small className="tx-soft">
          {"اتسدد "}
          <bdi>{`${formatMoney(round2(paid))} ${unit}`}</bdi>
        </small>
      </button>
    </li>
  );
}
