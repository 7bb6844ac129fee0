import { useMemo } from "react";

import { PaperHead } from "../../core/forms/PaperHead.tsx";
import { isEnglishUi, numberTitle } from "../../core/language/language.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { classes } from "../../kit/classes.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
import { noDepartmentText } from "../staff/staff.ts";
import { staffWord } from "../staff/staffWord.ts";
import type { PayrollEntry, PayrollQuestion } from "./payroll.ts";
import { payrollHeads, payrollSheetRows, payrollTitle, type SheetRow } from "./payrollSheetRows.ts";

interface PayrollPaperProps {
  entries: readonly PayrollEntry[];
  question: PayrollQuestion;
  /** Not shown on the screen: the month can be printed while it is typed. */
  isForPaper: boolean;
}

// Room for names, for sums, and for a pen.
const kinds = [
  "no",
  "text",
  "field",
  "field",
  "sum",
  "sum",
  "sum",
  "sum",
  "sum",
  "key",
  "field",
] as const;
const widths = isEnglishUi
  ? [0.45, 1.9, 1.35, 1.4, 1.1, 1.35, 1.15, 1.3, 1.2, 1.15, 1.8]
  : [0.4, 2.2, 1.5, 1.2, 1.15, 0.95, 0.95, 1.05, 0.95, 1.35, 2.2];

const columns = payrollHeads.map((head, place): LongColumn<SheetRow> => ({
  title: place === 0 ? numberTitle : staffWord(head),
  kind: kinds[place]!,
  width: `minmax(0, ${widths[place]}fr)`,
  className: place === payrollHeads.length - 1 ? "is-pen" : undefined,
  cell: ({ kind, part, cells }) => {
    const cell = cells[place]!;
    if (place === 0) return cell;
    if (typeof cell === "number") return cell === 0 ? "-" : formatSigned(cell);
    if (part && cell)
      return (
        <>
          إجمالي <span data-nolang="1">{part}</span>
        </>
      );
    return kind === "employee" && cell ? <bdi data-nolang="1">{cell}</bdi> : staffWord(cell);
  },
}));

const placeOf = (_: SheetRow, place: number) => place;
const classOf = ({ kind }: SheetRow) => (kind === "employee" ? undefined : `is-${kind}`);

/** The month's sheet, to be signed by everybody who is paid. */
export function PayrollPaper({ entries, question, isForPaper }: PayrollPaperProps) {
  const { ym, dept } = question;
  const rows = useMemo(() => payrollSheetRows(entries, { ym, dept }), [entries, ym, dept]);
  const title = payrollTitle(question).replace(noDepartmentText, staffWord);
  return (
    <article className={classes("tx-group tx-report pay-sheet", isForPaper && "tx-only-print")}>
      <div className="tx-top">
        <PaperHead />
        <h2>{title}</h2>
      </div>
      <LongTable
        label={title}
        className="is-report tx-payroll"
        columns={columns}
        items={rows}
        keyOf={placeOf}
        rowClass={classOf}
      />
      <div className="tx-signs">
        <span>إعداد: ____________</span>
        <span>مراجعة: ____________</span>
        <span>اعتماد: ____________</span>
      </div>
    </article>
  );
}
