/*
 * Draws a row of buttons that restyle one spreadsheet cell and pass undo, extra rows, a new column
 * and clearing on to the caller. It keeps no state of its own: what looks pressed is read from the
 * style passed in, and a styling click sends back a patch that the caller has to store before the
 * buttons change.
 */
import type { CSSProperties } from "react";

import { isEnglishUi } from "../../core/language/language.ts";
import type { CellStyle } from "../../core/records/worksheet.ts";

interface SheetToolsProps {
  /** Of the chosen cell. */
  style: CellStyle;
  /**
   * Gets only the fields that a click changes, such as { al: "c" }. The caller must merge them
   * into the stored style, or choosing an alignment would drop the colour.
   */
  onStyle: (patch: CellStyle) => void;
  canUndo: boolean;
  onUndo: () => void;
  onRows: () => void;
  onColumn: () => void;
  onClear: () => void;
}

const alignments = [
  { al: "l", label: "شمال", outline: "M4 6h16M4 12h9M4 18h13" },
  { al: "c", label: "وسط", outline: "M4 6h16M7.5 12h9M5.5 18h13" },
  { al: "r", label: "يمين", outline: "M4 6h16M11 12h9M7 18h13" },
] as const;

/**
 * The label is chosen once, when the module loads, not at each drawing.
 */
const formats = [
  // The Arabic word also heads the numbers of lines, and its phrase is "No."
  { nf: "n", label: isEnglishUi ? "Number" : "رقم" },
  { nf: "m", label: "مبلغ" },
  { nf: "p", label: "%" },
] as const;

const darkGreen = "#1f6b4f";
/**
 * White counts as pressed for a cell without a colour. A click sets the text colour too: white on
 * the dark green, near black on the others.
 */
const colours = ["#ffffff", darkGreen, "#e8f2ec", "#fff3cd", "#f8d7da", "#d6e4ff"];

/** One line, which is pushed sideways on a phone. */
export function SheetTools(props: SheetToolsProps) {
  const { style, onStyle, canUndo, onUndo, onRows, onColumn, onClear } = props;
  // Turning bold off writes 0 and keeps the field, and a missing b also reads as not bold.
  const isBold = style.b === 1;
  return (
    <div className="tx-tools ac-noprint" role="toolbar" aria-label="أدوات الورقة">
      <button type="button" aria-label="تراجع" disabled={!canUndo} onClick={onUndo}>
        <Outline d="M4 9h10a6 6 0 0 1 0 12h-4M8 5L4 9l4 4" />
      </button>
      <hr />
      <button
        type="button"
        aria-label="عريض"
        aria-pressed={isBold}
        onClick={() => onStyle({ b: isBold ? 0 : 1 })}
      >
        <b>B</b>
      </button>
      {alignments.map(({ al, label, outline }) => (
        <button
          key={al}
          type="button"
          aria-label={label}
          aria-pressed={style.al === al}
          onClick={() => onStyle({ al })}
        >
          <Outline d={outline} />
        </button>
      ))}
      <hr />
      {formats.map(({ nf, label }) => (
        <button
          key={nf}
          type="button"
          aria-pressed={style.nf === nf}
          onClick={() => onStyle({ nf: style.nf === nf ? "t" : nf })}
        >
          {label}
        </button>
      ))}
      <hr />
      {colours.map((bg) => (
        <button
          key={bg}
          type="button"
          className="is-ink"
          aria-label={`لون ${bg}`}
          aria-pressed={(style.bg ?? "#ffffff") === bg}
          style={{ "--ink": bg } as CSSProperties}
          onClick={() => onStyle({ bg, fg: bg === darkGreen ? "#ffffff" : "#1b1b1b" })}
        />
      ))}
      <hr />
      <button type="button" onClick={onRows}>
        + 5 صفوف
      </button>
      <button type="button" onClick={onColumn}>
        + عمود
      </button>
      <button type="button" onClick={onClear}>
        مسح الخلية
      </button>
    </div>
  );
}

const Outline = ({ d }: { d: string }) => (
  <svg className="tx-gl" width="20" height="20" viewBox="0 0 24 24" aria-hidden="true">
    <path d={d} />
  </svg>
);
