/*
 * Picks which workbook is shown and sends changes of it to the owner of the list through onChange.
 * The workbooks themselves aren't held here, apart from earlier versions of the shown one, kept
 * for undo. A change is worked out from the newest list inside the callback of onChange, so it
 * doesn't build on an outdated render.
 */
import { useState } from "react";

import type { Along, Change } from "../../core/records/change.ts";
import type { Workbook } from "../../core/records/worksheet.ts";

const mostSteps = 15;

/** The shown workbook, and the way back through its last changes. */
export function useWorkbook(books: readonly Workbook[], onChange: Change<Workbook[]>) {
  const [shownId, setShownId] = useState("");
  const [past, setPast] = useState<Workbook[]>([]);
  // With no id chosen yet, or one that is gone from the list, the first workbook is shown; an
  // empty list gives undefined.
  const book = books.find(({ id }) => id === shownId) ?? books[0];

  // When the workbook is missing, or step returns the very same object, the list goes back
  // untouched and before stays undefined. Since before is read as soon as onChange returns,
  // onChange has to run its callback before that.
  const replace = (id: string, step: (newest: Workbook) => Workbook, along?: Along) => {
    let before: Workbook | undefined;
    const isStored = onChange((all) => {
      const newest = all.find((one) => one.id === id);
      const next = newest && step(newest);
      if (!next || next === newest) return all;
      before = newest;
      return all.map((one) => (one === newest ? next : one));
    }, along);
    return { isStored, before };
  };

  return {
    book,
    /** Changes the shown workbook as one step that can be taken back. */
    change: (step: (newest: Workbook) => Workbook): boolean => {
      const { isStored, before } = replace(book?.id ?? "", step);
      // slice(1 - 15) keeps the last 14 steps, and with the new one there are at most 15. A change
      // that wasn't stored, or changed nothing, adds no step.
      if (isStored && before) setPast((steps) => [...steps.slice(1 - mostSteps), before]);
      return isStored;
    },
    rename: (name: string) =>
      replace(book?.id ?? "", (newest) => ({ ...newest, name: name || newest.name }), {
        isTyping: true,
      }),
    canUndo: past.length > 0,
    /** A name that was changed since stays. */
    undo: () => {
      const last = past.at(-1);
      // Puts back the whole earlier version but takes the name from the present one, because
      // rename adds no step. The step is dropped from past only once the older version is stored,
      // so a failed undo can be tried again.
      if (last && replace(last.id, ({ name }) => ({ ...last, name })).isStored)
        setPast(past.slice(0, -1));
    },
    open: (id: string) => {
      setShownId(id);
      // The kept steps belong to the workbook shown before; left in place, undo would change one
      // that is no longer on the screen.
      setPast([]);
    },
  };
}
