import type { CSSProperties, ReactNode } from "react";

import { inBlocks } from "./blocks.ts";
import { classes } from "./classes.ts";

interface TableColumn {
  title: string;
  num?: boolean | undefined;
}

export interface TableRow {
  key: string;
  cells: readonly ReactNode[];
  onOpen?: (() => void) | undefined;
}

interface TableProps {
  label: string;
  columns: readonly TableColumn[];
  rows: readonly TableRow[];
  /** Cells of the last line, such as totals. */
  foot?: readonly ReactNode[] | undefined;
}

/** Columns on a wide screen, cards on a phone: the first cell heads the card. */
export function Table({ label, columns, rows, foot }: TableProps) {
  const blocks = inBlocks(rows);
  const cells = (row: readonly ReactNode[], onOpen?: () => void) =>
    columns.map(({ title, num }, index) => {
      const cell = row[index];
      const opens = index === 0 && onOpen;
      return (
        <td
          key={title}
          className={num ? "is-sum" : undefined}
          data-l={index > 0 ? title : undefined}
        >
          {opens ? (
            <button type="button" className="tx-textbtn" onClick={onOpen}>
              {cell}
            </button>
          ) : (
            cell
          )}
        </td>
      );
    });
  return (
    <table
      className={classes("tx-table is-cards", blocks.length > 1 && "is-long")}
      aria-label={label}
      style={
        {
          "--columns": columns.map(({ num }) => (num ? "1fr" : "1.6fr")).join(" "),
        } as CSSProperties
      }
    >
      <thead>
        <tr>
          {columns.map(({ title, num }) => (
            <th key={title} scope="col" className={num ? "is-sum" : undefined}>
              {title}
            </th>
          ))}
        </tr>
      </thead>
      {blocks.map((block) => (
        <tbody key={block.start} style={{ "--rows": block.items.length } as CSSProperties}>
          {block.items.map((row) => (
            <tr key={row.key} className={row.onOpen && "is-open"}>
              {cells(row.cells, row.onOpen)}
            </tr>
          ))}
        </tbody>
      ))}
      {foot && (
        <tfoot>
          <tr>{cells(foot)}</tr>
        </tfoot>
      )}
    </table>
  );
}
