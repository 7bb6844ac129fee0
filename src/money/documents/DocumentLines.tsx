import { type KeyboardEvent, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { Group } from "../../kit/Group.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { isUnclearNumber, unclearNumberText } from "../../kit/unclearNumber.ts";
import { itemsWithCode } from "../cashier/itemSearch.ts";
import { InStock } from "../InStock.tsx";
import { useKeyboardScanner } from "../useKeyboardScanner.ts";
import type { DocumentDraft } from "./documentDraft.ts";
import { blankLine, lineFieldId, type LineForm } from "./documentForm.ts";
import { documentKindRule } from "./documentKinds.ts";
import { symbolOf } from "./documentSums.ts";
import { itemsNamed } from "./lineChoices.ts";
import { LineNameField } from "./LineNameField.tsx";
import { pricedLine } from "./linePrice.ts";

interface DocumentLinesProps {
  lines: LineForm[];
  onChange: (lines: LineForm[]) => void;
  draft: DocumentDraft;
  items: readonly StockItem[];
  /** Enter in an empty line: the goods are all there. */
  onDone: () => void;
}

const focusCell = (...cell: Parameters<typeof lineFieldId>) =>
  document.getElementById(lineFieldId(...cell))?.focus();

/** The goods of a document. Enter leads from name to quantity to price to the next line. */
export function DocumentLines({ lines, onChange, draft, items, onDone }: DocumentLinesProps) {
  // A name is a text once it is known, and a field while it is typed.
  const [named, setNamed] = useState(0);
  const [added, setAdded] = useState(0);

  const put = (line: LineForm, next: LineForm) =>
    onChange(lines.map((other) => (other === line ? next : other)));
  const withGoods = (line: LineForm, { id, name }: { id?: string; name: string }) => {
    const { id: _, ...rest } = line;
    return pricedLine({ ...rest, n: name, ...(id && { id }) }, draft, items);
  };
  const add = () => {
    const line = blankLine();
    setAdded(line.key);
    onChange([...lines, line]);
  };
  const remove = (line: LineForm) => {
    const rest = lines.filter((other) => other !== line);
    onChange(rest.length > 0 ? rest : [blankLine()]);
  };
  const takeItem = (line: LineForm, item: StockItem | undefined) => {
    if (item) put(line, withGoods(line, item));
    setNamed(0);
  };
  /** Each code is a line of its own: in the first empty one, else in a new one. */
  const takeCode = (code: string) => {
    const [item] = itemsWithCode(items, code);
    const empty = lines.find(({ n, q, p }) => !(n + q + p).trim()) ?? blankLine();
    const line = withGoods({ ...empty, q: "1" }, item ?? { name: code });
    if (lines.includes(empty)) put(empty, line);
    else onChange([...lines, line]);
    setNamed(item ? 0 : line.key);
    // A new line has to be drawn first.
    if (item) requestAnimationFrame(() => focusCell(line, "q"));
  };
  useKeyboardScanner(items, takeCode);
  const goOn = (line: LineForm) => {
    const next = lines[lines.indexOf(line) + 1];
    if (!next) add();
    else focusCell(next, next.n ? "q" : "n");
  };

  return (
    <Group label="الأصناف" heading actions={<Tag>{draft.lines.length}</Tag>}>
      <ul className="tx-lines is-row">
        {lines.map((line, index) => {
          const isNaming = line.n.trim() === "" || line.key === named;
          return (
            <li key={line.key} className="tx-line">
              {isNaming ? (
                <LineNameField
                  id={lineFieldId(line, "n")}
                  label={`الصنف ${index + 1}`}
                  value={line.n}
                  items={items}
                  onType={(name) => {
                    put(line, withGoods(line, { name }));
                    setNamed(line.key);
                  }}
                  onDone={(item) => {
                    // Leaving the field may take an item by its name: what was chosen has the last word.
                    focusCell(line, "q");
                    takeItem(line, item);
                  }}
                  onSkip={onDone}
                  onLeave={() => takeItem(line, line.id ? undefined : itemsNamed(items, line.n)[0])}
                  autoFocus={line.key === added || line.key === named}
                />
              ) : (
                <LineName
                  line={line}
                  draft={draft}
                  items={items}
                  onRename={() => setNamed(line.key)}
                />
              )}
              <b>
                <Sum
                  value={formatMoney(typedAmount(line.q) * typedAmount(line.p))}
                  unit={symbolOf(draft.cur)}
                />
              </b>
              <div className="tx-edit">
                <AmountCell
                  id={lineFieldId(line, "q")}
                  caption="الكمية"
                  unit={findStockItem(items, line.id, line.n)?.unit}
                  label={`الكمية ${index + 1}`}
                  value={line.q}
                  onChange={(q) => put(line, { ...line, q })}
                  onEnter={() => focusCell(line, "p")}
                />
                <AmountCell
                  id={lineFieldId(line, "p")}
                  caption="السعر"
                  label={`السعر ${index + 1}`}
                  value={line.p}
                  onChange={(p) => put(line, { ...line, p })}
                  onEnter={() => goOn(line)}
                />
                <button
                  type="button"
                  className="tx-iconbtn"
                  aria-label={`شيل الصنف ${index + 1}`}
                  onClick={() => remove(line)}
                >
                  <Glyph n="bin" s={20} />
                </button>
              </div>
            </li>
          );
        })}
      </ul>
      <Button variant="secondary" wide onClick={add}>
        <Glyph n="plus" s={20} />
        إضافة صنف
      </Button>
    </Group>
  );
}

interface LineNameProps {
  line: LineForm;
  draft: DocumentDraft;
  items: readonly StockItem[];
  onRename: () => void;
}

function LineName({ line, draft, items, onRename }: LineNameProps) {
  const goods = documentKindRule(draft).posting?.goods;
  const item = findStockItem(items, line.id, line.n);
  const stock = item ? warehouseStock(item, draft.wh) : 0;
  const fault = lineFault(line);
  const isShort = goods === "qo" && typedAmount(line.q) > stock;
  return (
    <span className="tx-body">
      <button type="button" className="tx-textbtn" title="تغيير" onClick={onRename}>
        <span data-nolang="1">{line.n}</span>
      </button>
      <small>
        {item && (
          <>
            <InStock stock={stock} unit={item.unit} isShort={isShort} />{" "}
          </>
        )}
        {!item && goods && <span>صنف جديد </span>}
        {fault && <span className="tx-is-wait">{fault}</span>}
      </small>
    </span>
  );
}

/** Why a line can't be saved as it stands. */
function lineFault({ q, p }: LineForm): string {
  if ([q, p].some(isUnclearNumber)) return unclearNumberText;
  if (!(typedAmount(q) > 0)) return "اكتب الكمية";
  return typedAmount(p) < 0 ? "السعر بالسالب: الصنف مش هيتحسب." : "";
}

interface AmountCellProps {
  id: string;
  caption: string;
  /** Read before typing: tons typed for kilos make the right total, and the wrong stock. */
  unit?: string | undefined;
  label: string;
  value: string;
  onChange: (text: string) => void;
  onEnter: () => void;
}

function AmountCell({ id, caption, unit, label, value, onChange, onEnter }: AmountCellProps) {
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Enter") return;
    event.preventDefault();
    onEnter();
  };
  return (
    <label className="tx-affix">
      <span aria-hidden="true">{caption}</span>
      <input
        id={id}
        className="tx-input is-num"
        dir="ltr"
        inputMode="decimal"
        enterKeyHint="next"
        autoComplete="off"
        placeholder={unit}
        aria-label={label}
        aria-invalid={isUnclearNumber(value) || undefined}
        value={value}
        onChange={(event) => onChange(event.target.value)}
        onKeyDown={onKeyDown}
      />
    </label>
  );
}
