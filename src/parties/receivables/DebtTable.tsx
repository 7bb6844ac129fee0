import type { ReportSection } from "../../core/paper/reportModel.ts";
import { agingBucketLabels } from "../../core/values/vocabulary.ts";
import { classes } from "../../kit/classes.ts";
import { LongTable } from "../../kit/LongTable.tsx";

/** A section of the report: a line a party with its debt cut by age, and the totals. */
export function DebtTable({ section: { h, head, rows, foot } }: { section: ReportSection }) {
  return (
    <section className="tx-stack">
      <h3>{h}</h3>
      <LongTable
        label={h}
        className="is-ages"
        columns="minmax(0, 2fr) repeat(6, minmax(0, 1fr))"
        head={head.map((title, place) => (
          <th key={title} scope="col" className={place > 0 ? "is-sum" : undefined}>
            {title}
          </th>
        ))}
        items={rows}
        row={lineOf}
        foot={
          foot && (
            <>
              <td className="is-text">{foot[0]}</td>
              <SumCells texts={foot.slice(1)} />
            </>
          )
        }
      />
    </section>
  );
}

const lineOf = ([name, ...texts]: string[], place: number) => (
  <tr key={place}>
    <td className="is-text" data-nolang="1">
      {name}
    </td>
    <SumCells texts={texts} />
  </tr>
);

/** The ages, then what they add up to and the age of the oldest. */
function SumCells({ texts }: { texts: readonly string[] }) {
  const [total = "", oldest = ""] = texts.slice(agingBucketLabels.length);
  return (
    <>
      {agingBucketLabels.map((label, age) => (
        <td
          key={label}
          className={classes("is-sum", texts[age] === "-" && "is-none")}
          data-l={label}
        >
          <bdi className="tx-n">{texts[age]}</bdi>
        </td>
      ))}
      <td className="is-sum is-key" data-l="الإجمالي">
        <bdi className="tx-n">{total}</bdi>
      </td>
      <td className="is-sum is-bal" data-l="أقدم بند">
        {oldest}
      </td>
    </>
  );
}
