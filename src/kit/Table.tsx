import type { CSSProperties, ReactNode } from "react";

import { inBlocks } from "./blocks.ts";
import { classes } from "./classes.ts";

interface TableColumn {
  title: string;
  num?: boolean | undefined;
}

interface TableRow {
  key: string;
  cells: readonly ReactNode[];
  onOpen?: (() => void) | undefined;
}

interface TableProps {
  label: string;
  columns: readonly TableColumn[];
  rows: readonly TableRow[];
}

/** Columns on a wide screen, cards on a phone: the first cell heads the card. */
export function Table({ label, columns, rows }: TableProps) {
  const blocks = inBlocks(rows);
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
          {block.items.map(({ key, cells, onOpen }) => (
            <tr key={key} className={onOpen && "is-open"}>
              {columns.map(({ title, num }, index) => (
                <td
                  key={title}
                  className={num ? "is-sum" : undefined}
                  data-l={index > 0 ? title : undefined}
                >
                  {index === 0 && onOpen ? (
                    <button type="button" className="tx-textbtn" onClick={onOpen}>
                      {cells[0]}
                    </button>
                  ) : (
                    cells[index]
                  )}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      ))}
    </table>
  );
}
