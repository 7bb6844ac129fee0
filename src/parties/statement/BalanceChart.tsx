import { memo, useMemo } from "react";

import { formatSigned } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { balanceChart } from "./balanceChart.ts";
import type { Statement } from "./buildStatement.ts";

/** How the balance went over the period. */
export const BalanceChart = memo(({ statement }: { statement: Statement }) => {
  const { top, zero, line, area, end } = useMemo(() => {
    const { opening, rows } = statement;
    return balanceChart([opening ?? 0, ...rows.map(({ bal }) => bal)]);
  }, [statement]);
  return (
    <Group label="تطور الرصيد" heading className="tx-trend">
      <svg viewBox="0 0 320 90" preserveAspectRatio="none" role="img" aria-label="رسم تطور الرصيد">
        <path className="is-zero" d={zero} />
        <path className="is-area" d={area} />
        <path className="is-line" d={line} />
        <path className="is-end" d={end} />
      </svg>
      <div className="tx-trend-ends">
        <span>
          {"أعلى رصيد "}
          <bdi className="tx-n">{formatSigned(top)}</bdi>
        </span>
        <span>
          {"آخر رصيد "}
          <bdi className="tx-n">{formatSigned(statement.last)}</bdi>
        </span>
      </div>
    </Group>
  );
});
