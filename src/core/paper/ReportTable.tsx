/*
 * Renders one section of a report as a heading over a long table, or over a short line when there
 * is nothing to list. The section's column hints decide the kind, width and content of the cells,
 * and a row's texts are matched to them by position. One column is the row's heading and can carry
 * a bar for the row's share of the section's full amount.
 */
import { type CSSProperties, type ReactNode, useMemo } from "react";

import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { keepsLanguage } from "../records/party.ts";
import { remember } from "../values/remember.ts";
import {
  isSumColumn,
  type ReportColumn,
  type ReportRow,
  type ReportSection,
} from "./reportModel.ts";

/** A section of a report: columns on paper and wide screens; on a phone the name, its key figure and below them the rest. */
export function ReportTable({ section }: { section: ReportSection }) {
  // A section with a foot but no rows still gets its table, so its foot is shown.
  const { h, rows, foot } = section;
  const columns = useMemo(() => columnsOf(section), [section]);
  return (
    <section className="tx-stack">
      <h3>{h}</h3>
      {rows.length === 0 && !foot ? (
        <p className="tx-soft">لا توجد بيانات.</p>
      ) : (
        <LongTable
          label={h}
          className="is-report"
          columns={columns}
          items={rows}
          keyOf={place}
          foot={foot}
        />
      )}
    </section>
  );
}

/**
 * The position is the key, so two rows with equal texts do not collide.
 */
const place = (_: ReportRow, index: number) => index;
/**
 * A row is itself a function: calling it gives its texts in the order of the columns.
 */
const textsOf = remember<ReportRow, string[]>((write) => write());

function columnsOf({ head, w, cols = [], full = 0 }: ReportSection) {
  // A row is called by its name, not by the number of a paper before it.
  const heading = Math.max(0, cols.indexOf("name"));
  // Without such a column this is -1; the lookup then finds no text and the share comes out as 0.
  const key = cols.indexOf("key");
  return head.map((title, column): LongColumn<ReportRow> => {
    const holds = cols[column];
    const isHeading = column === heading;
    return {
      title,
      kind: isHeading ? "text" : kindOf(holds),
      width: `minmax(0, ${w ? w[column]! * 10 : holds === "name" ? 1.8 : 1}fr)`,
      className: holds === "side" ? "is-side" : undefined,
      cell: (row) => contentOf(textsOf(row)[column] ?? "", holds),
      note:
        isHeading && full > 0
          ? (row) => <Share of={amountOf(textsOf(row)[key]) / full} />
          : undefined,
    };
  });
}

function kindOf(holds: ReportColumn | undefined) {
  if (holds === "tag") return "key";
  if (holds === "text") return "date";
  return holds === "sum" || holds === "key" ? holds : "field";
}

function contentOf(text: string, holds: ReportColumn | undefined): ReactNode {
  // An empty text is returned as it is, so that no empty tag appears.
  if (holds === "tag") return text && <Tag tone={toneOf(text)}>{text}</Tag>;
  if (holds === "side") return <span className={sideClass(text)}>{text}</span>;
  if (holds === "name") return <bdi data-nolang={keepsLanguage({ name: text })}>{text}</bdi>;
  return isSumColumn(holds) || text === "" ? text : <bdi>{text}</bdi>;
}

const Share = ({ of }: { of: number }) => (
  <i className="tx-share" style={{ "--w": `${of * 100}%` } as CSSProperties} />
);

const sideClass = (word: string) => {
  if (word.startsWith("عليه")) return "is-on";
  return word.startsWith("له") ? "is-for" : undefined;
};

const badWords = ["متأخر", "رصيد سالب"];
const waitWords = ["متوسط", "تحت الحد"];
const goodWords = ["منتظم", "تمام"];

function toneOf(word: string) {
  if (badWords.includes(word)) return "out";
  if (waitWords.includes(word)) return "wait";
  return goodWords.includes(word) ? "in" : undefined;
}

/**
 * Group commas go before the number is read: "1,250" gives 1250, and of a full 5000 that is a bar
 * of 25%. A missing text counts as 0.
 */
const amountOf = (text = "") => Number(text.replaceAll(",", ""));
