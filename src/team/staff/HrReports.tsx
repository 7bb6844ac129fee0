/*
 * Shows one staff report at a time and offers it for printing or as an Excel file. The chosen key
 * picks a report from hrReports, whose table function turns the staff data, the payroll and the
 * month into a title, a head, rows and a foot. That one result feeds both the sheet on the screen
 * and the exported rows, so the two rest on the same data. They differ in form: the screen formats
 * and translates cells, while the export passes them through exportedCell.
 */
import { useState } from "react";

import { appDisplayName } from "../../core/appInfo.ts";
import { companyLine } from "../../core/forms/company.ts";
import { PaperHead } from "../../core/forms/PaperHead.tsx";
import type { Tell } from "../../core/messages.ts";
import type { Cell } from "../../core/paper/csv.ts";
import { printSheet } from "../../core/paper/printSheet.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import type { HrData, PayrollMonth } from "../../core/records/staff.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Table } from "../../kit/Table.tsx";
import {
  exportedCell,
  type HrReportKey,
  hrReportOf,
  hrReports,
  type HrReportTable,
} from "./hrReports.ts";
import { MonthStep, thisMonth } from "./PeriodStep.tsx";
import { goneEmployeeText, noDepartmentText } from "./staff.ts";
import { staffWord } from "./staffWord.ts";

interface HrReportsProps {
  hr: HrData;
  pay: readonly PayrollMonth[];
  onMsg: Tell;
}

/**
 * The order of the keys in hrReports is the order of the choices. The cast is needed because
 * Object.keys gives plain strings.
 */
const choices = (Object.keys(hrReports) as HrReportKey[]).map((value) => ({
  value,
  label: hrReports[value].label,
}));

/** Ten lists of what was entered, for paper and for spreadsheet programs. */
export function HrReports({ hr, pay, onMsg }: HrReportsProps) {
  const [key, setKey] = useState<HrReportKey>("emp");
  const [ym, setYm] = useState(thisMonth);
  // The month is chosen only for a report with isTimed, yet ym is handed to table in either case.
  // It also stays as it was while another report is shown.
  const { isTimed, table } = hrReportOf(key);
  const report = table(hr, pay, ym);
  const share = async () => {
    const day = new Date().toISOString().slice(0, 10);
    const status = await shareExcel(`${report.title}-${day}.xls`, report.title, workbook(report));
    // A status without a text has nothing to tell the user, so no message is raised.
    if (status.text) onMsg(status);
  };
  return (
    <>
      <Group label="تقارير الموارد البشرية" heading>
        <Chips label="التقرير" value={key} onChange={setKey} options={choices} />
        {isTimed && <MonthStep ym={ym} onChange={setYm} />}
        <div className="tx-actions">
          <PlainButton variant="secondary" onClick={() => printSheet(report.title)}>
            طباعة / حفظ PDF
          </PlainButton>
          <PlainButton variant="secondary" onClick={() => void share()}>
            تصدير إكسل
          </PlainButton>
        </div>
        <p className="tx-soft">
          كل التقارير من بياناتك اللي كتبتها بس، وقابلة للطباعة أو حفظ PDF. كل عملة بتتجمع لوحدها.
        </p>
      </Group>
      <ReportSheet report={report} />
    </>
  );
}

/** Columns whose words are the user's own. */
const ownWords = ["الاسم", "الموظف", "الوظيفة", "القسم", "ملاحظة", "ملاحظات"];
/**
 * Words of the program that can stand in a column of the user's own words, such as the text for a
 * missing department. They are taken out of the ownWords rule so that they still go through
 * staffWord.
 */
const ourWords = [goneEmployeeText, noDepartmentText, "-", ""];

const ReportSheet = ({ report: { title, head, rows, foot } }: { report: HrReportTable }) => {
  // One cell that exports as a number is enough to make the whole column one of figures. With the
  // cells 12 and "-", both are set as figures, and the "-" is shown as it is.
  const isFigure = (column: number) =>
    rows.some((cells) => typeof exportedCell(cells[column] ?? "") === "number");
  // Handed straight to cells.map, so the second parameter has to be the position in the row, which
  // is also the position in head. Numbers and figure columns are settled first, and only what is
  // left is split into the user's words and ours.
  const shown = (cell: Cell, column: number) => {
    if (typeof cell === "number" || isFigure(column))
      return <bdi className="tx-n">{typeof cell === "number" ? formatSigned(cell) : cell}</bdi>;
    const isOwn = ownWords.includes(head[column] ?? "") && !ourWords.includes(cell);
    return isOwn ? <bdi data-nolang="1">{cell}</bdi> : staffWord(cell);
  };
  return (
    <article className="tx-group tx-report pay-sheet">
      <div className="tx-top">
        <PaperHead />
        <h2>{title}</h2>
      </div>
      {rows.length === 0 ? (
        <p>مفيش بيانات للتقرير ده.</p>
      ) : (
        <Table
          label={title}
          columns={head.map((name, column) => ({ title: staffWord(name), num: isFigure(column) }))}
          rows={rows.map((cells, place) => ({ key: String(place), cells: cells.map(shown) }))}
        />
      )}
      {foot && <p className="tx-soft">{foot}</p>}
    </article>
  );
};

/**
 * The rows of the exported file, from the top: the app, the company if there is a line for it, the
 * title, a blank row, the head and the data. A foot comes last, after another blank row. An empty
 * array makes a blank row, while a missing company line or foot leaves no gap.
 */
const workbook = ({ title, head, rows, foot }: HrReportTable): Cell[][] => [
  [appDisplayName],
  ...(companyLine() ? [[companyLine()]] : []),
  [title],
  [],
  head,
  ...rows.map((cells) => cells.map(exportedCell)),
  ...(foot ? [[], [foot]] : []),
];
