/*
 * Shows one workbook out of a list, with its sheets as tabs, and lets the user add, rename, export
 * and delete. Edits inside the open workbook go through useWorkbook, which also supplies undo;
 * adding or deleting a whole file goes straight to onChange, because it alters the list. Both take
 * a step from the newest data to the next and tell whether it was stored, and the screen moves its
 * selection to a new or remaining sheet or file after a yes. Typed commands come back from
 * AskSheet as steps and take the same path as edits by hand.
 */
import { useState } from "react";

import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import { ZoomBar } from "../../core/forms/ZoomBar.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { langPrefs } from "../../core/language/language.ts";
import { translateFor } from "../../core/language/translate.ts";
import type { Tell } from "../../core/messages.ts";
import { toCsv } from "../../core/paper/csv.ts";
import { toExcelXml } from "../../core/paper/excelXml.ts";
import { saveFile } from "../../core/paper/outlets.ts";
import type { Change } from "../../core/records/change.ts";
import type { Workbook, Worksheet } from "../../core/records/worksheet.ts";
import { newId } from "../../core/values/ids.ts";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Tabs } from "../../kit/Tabs.tsx";
import { staffWord } from "../staff/staffWord.ts";
import { AskSheet } from "./AskSheet.tsx";
import { DeleteWorkbook } from "./DeleteWorkbook.tsx";
import { sheetExportRows } from "./exportSheet.ts";
import { SheetEditor } from "./SheetEditor.tsx";
import { applySheetOps, newSheet, nextSheetName, type SheetMoment } from "./sheetOps.ts";
import { type SheetTemplateId, sheetTemplates, workbookFromTemplate } from "./sheetTemplates.ts";
import { useWorkbook } from "./useWorkbook.ts";

interface WorksheetScreenProps {
  books: Workbook[];
  /**
   * Takes a function from the newest list to the next one, and returns false if the result could
   * not be stored.
   */
  onChange: Change<Workbook[]>;
  gem: GeminiKey;
  onMsg: Tell;
}

/**
 * Made anew for each action, so the date is that of the action, and the words follow the app
 * language set at that time.
 */
const moment = (): SheetMoment => ({
  now: new Date(),
  newId,
  say: (text) => translateFor(langPrefs.app, staffWord(text)),
});

/** Small spreadsheets that calculate: from a template, by hand, or by a command in plain Arabic. */
export function WorksheetScreen({ books, onChange, gem, onMsg }: WorksheetScreenProps) {
  // There is no book while the list is empty, so everything that needs one is guarded below.
  const { book, change, rename, canUndo, undo, open } = useWorkbook(books, onChange);
  const [sheetId, setSheetId] = useState("");
  const [isChoosing, setIsChoosing] = useState(false);
  const [isAsking, setIsAsking] = useState(false);
  // An id that the book doesn't have, as after a deletion or a switch to another file, leads to
  // the first sheet, so the chosen id never has to be repaired.
  const sheet = book?.sheets.find(({ id }) => id === sheetId) ?? book?.sheets[0];

  // The chosen sheet belongs to the file that is being left, so it is forgotten along with it.
  const show = (bookId: string) => {
    open(bookId);
    setSheetId("");
  };
  const addBook = (template: SheetTemplateId) => {
    // Built before the step runs, so its id is known afterwards and the file can be opened.
    const added = workbookFromTemplate(template, moment());
    // On a refusal the list of templates stays open and the current file stays in view.
    if (!onChange((all) => [added, ...all])) return;
    show(added.id);
    setIsChoosing(false);
  };
  // Takes the id rather than using the sheet in view, because the editor may hand in a last change
  // while another tab is being opened. An id that is no longer in the book changes nothing.
  const changeSheet = (id: string, step: (newest: Worksheet) => Worksheet) =>
    change((newest) => {
      const sheets = newest.sheets.map((one) => (one.id === id ? step(one) : one));
      // Compares by identity: a step that has nothing to change must return the very sheet it was
      // given. Then the book also goes back as it was, with its old ts. A copy with equal contents
      // would count as a change.
      const isChanged = sheets.some((one, index) => one !== newest.sheets[index]);
      return isChanged ? { ...newest, ts: Date.now(), sheets } : newest;
    });
  const addSheet = () => {
    const { now, newId: idOf, say } = moment();
    // The id is fixed outside the step, so the same one can be selected once the sheet is stored.
    // The name is worked out inside, from the newest sheets.
    const id = idOf("sh");
    const isStored = change((newest) => ({
      ...newest,
      ts: now.getTime(),
      sheets: [...newest.sheets, newSheet(() => id, nextSheetName(newest, say))],
    }));
    if (isStored) setSheetId(id);
  };
  const deleteSheet = () => {
    if (!book || !sheet) return;
    // A book keeps at least one sheet: with 2 the deletion goes on, with 1 the user is told why
    // not.
    if (book.sheets.length < 2) {
      onMsg("لازم يفضل ورقة واحدة على الأقل.");
      return;
    }
    const isGone = change((newest) => ({
      ...newest,
      ts: Date.now(),
      sheets: newest.sheets.filter(({ id }) => id !== sheet.id),
    }));
    // Leads back to the first of the sheets that remain.
    if (isGone) setSheetId("");
  };
  // Carries out the steps of an answer on the sheet with this id and returns how many were done
  // and how many ignored. One good step and one unknown step give n 1 and bad 1.
  const applySteps = (id: string, steps: unknown[]) => {
    let counts = { n: 0, bad: 0 };
    const isStored = change((newest) => {
      const result = applySheetOps(newest, id, steps, moment());
      // Carried out of the callback through the outer variable, which works only because change
      // runs the step before it returns.
      counts = result;
      if (result.n > 0) setSheetId(result.sid);
      // If no step could be carried out, the book goes back untouched and there is nothing to
      // undo.
      return result.n > 0 ? result.book : newest;
    });
    // After a refusal the counts are 0, even if the steps themselves worked, because none of it
    // was kept.
    return isStored ? counts : { n: 0, bad: 0 };
  };
  const save = async (end: "xls" | "csv") => {
    if (!book || !sheet) return;
    // Both formats are made from the same rows, so they can't differ in content. As the note on
    // the screen says, these hold the current values, not the formulas.
    const rows = sheetExportRows(sheet);
    const name = `${book.name}-${sheet.name}.${end}`;
    const status = await (end === "xls"
      ? saveFile(name, "application/vnd.ms-excel", toExcelXml(sheet.name, rows))
      : saveFile(name, "text/csv", toCsv(rows)));
    // A status without text means there is nothing to tell the user.
    if (status.text) onMsg(status);
  };

  return (
    <>
      <ZoomBar />
      <div className="tx-workbook">
        <div className={classes("tx-book ac-noprint", !book && "is-bare")}>
          {book && (
            <select
              className="tx-input"
              aria-label="اختار الملف"
              value={book.id}
              onChange={(event) => show(event.target.value)}
            >
              {books.map(({ id, name }) => (
                <option key={id} value={id} data-nolang="1">
                  {name}
                </option>
              ))}
            </select>
          )}
          <PlainButton
            variant={book ? "secondary" : undefined}
            aria-label="ملف جديد"
            aria-expanded={isChoosing}
            onClick={() => setIsChoosing(!isChoosing)}
          >
            <Glyph n="plus" />
            <span>ملف جديد</span>
          </PlainButton>
          {book && (
            <PlainButton
              variant="secondary"
              className="is-ask"
              aria-expanded={isAsking}
              onClick={() => setIsAsking(!isAsking)}
            >
              <Glyph n="ai" />
              الذكاء
            </PlainButton>
          )}
        </div>
        {(isChoosing || !book) && (
          <Section label="ورقة عمل" heading className="ac-noprint">
            <p>
              جداول زي الإكسل بمعادلات شغالة. اعمل ملف من قالب جاهز (مرتبات، ميزانية، جرد) أو فاضي، أو
              اطلب من الذكاء يصمم لك الجدول بالكتابة أو بالصوت. بتتحفظ لوحدها وبتتنسخ مع النسخة
              الاحتياطية.
            </p>
            {isChoosing ? (
              <div className="tx-actions">
                {sheetTemplates.map(({ id, label }) => (
                  <PlainButton key={id} variant="secondary" onClick={() => addBook(id)}>
                    {label}
                  </PlainButton>
                ))}
              </div>
            ) : (
              <p>لسه مفيش ملفات. اضغط "ملف جديد".</p>
            )}
          </Section>
        )}
        {book && sheet && (
          <>
            <AskSheet
              isOpen={isAsking}
              gem={gem}
              bookId={book.id}
              sheets={book.sheets}
              sheet={sheet}
              onSteps={applySteps}
              onMsg={onMsg}
            />
            <SheetEditor
              key={sheet.id}
              label={`${book.name} / ${sheet.name}`}
              sheet={sheet}
              onChange={(step) => changeSheet(sheet.id, step)}
              canUndo={canUndo}
              onUndo={undo}
            >
              <div className="tx-leaves ac-noprint">
                <Tabs
                  label="الأوراق"
                  tabs={book.sheets.map(({ id, name }) => ({
                    value: id,
                    label: <span data-nolang="1">{name}</span>,
                  }))}
                  value={sheet.id}
                  onChange={setSheetId}
                />
                <button type="button" onClick={addSheet}>
                  + ورقة
                </button>
              </div>
            </SheetEditor>
            <div className="tx-actions tx-sheet-out">
              <PlainButton variant="secondary" onClick={() => void save("xls")}>
                تصدير إكسل
              </PlainButton>
              <PlainButton variant="secondary" onClick={() => void save("csv")}>
                تصدير CSV
              </PlainButton>
            </div>
            <Section label="الملف" className="ac-noprint">
              <p>التصدير بيطلع القيم الحالية للمعادلات (مش المعادلات نفسها).</p>
              <StoredTextField
                key={book.id}
                label="اسم الملف"
                maxLength={40}
                value={book.name}
                onCommit={(text) => rename(text.slice(0, 40))}
              />
              <div className="tx-actions">
                <Button variant="secondary" onClick={deleteSheet}>
                  حذف الورقة دي
                </Button>
                <DeleteWorkbook
                  key={book.id}
                  onDelete={() => {
                    // Matches by id in the newest list, so files added or changed meanwhile are
                    // kept. The selection is given up only once the removal is stored; after a
                    // refusal the file stays open.
                    if (onChange((all) => all.filter(({ id }) => id !== book.id))) show("");
                  }}
                />
              </div>
            </Section>
          </>
        )}
      </div>
    </>
  );
}
