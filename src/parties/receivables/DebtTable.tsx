import type { ReportSection } from "../../core/paper/reportModel.ts";
import { agingBucketLabels } from "../../core/values/vocabulary.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";

/** A section of the report: a line a party with its debt cut by age, and the totals. */
export const DebtTable = ({ section: { h, head, rows, foot } }: { section: ReportSection }) => (
  <section className="tx-stack">
    <h3>{h}</h3>
    <LongTable
      label={h}
      className="is-ages"
      columns={head.map(columnOf)}
      items={rows}
      keyOf={place}
      foot={foot}
    />
  </section>
);

const place = (_: string[], index: number) => index;

/** The name, the ages, then what they add up to and the age of the oldest. */
function columnOf(title: string, column: number): LongColumn<string[]> {
  if (column === 0)
    return {
      title,
      kind: "text",
      width: "minmax(0, 2fr)",
      cell: ([name]) => <span data-nolang="1">{name}</span>,
    };
  const afterAges = column - agingBucketLabels.length;
  return {
    title,
    kind: afterAges === 1 ? "key" : afterAges === 2 ? "bal" : "sum",
    width: "minmax(0, 1fr)",
    cell: (texts) => (afterAges === 2 ? <span>{texts[column]}</span> : texts[column]),
    label: agingBucketLabels[column - 1] ?? (afterAges === 1 ? "الإجمالي" : "أقدم بند"),
  };
}
