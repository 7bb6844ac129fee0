import { useEffect, useMemo, useRef, useState } from "react";

import type { Change } from "../../core/records/change.ts";
import type { DesignElement, PrintDesign } from "../../core/records/studio.ts";
import { newId } from "../../core/values/ids.ts";
import {
  changedElement,
  changesNothing,
  type DesignHistory,
  noHistory,
  noteChange,
  stepThrough,
} from "./designChanges.ts";

export type ChangeDesigns = Change<PrintDesign[]>;

/** What every control of the editor changes the open design with. They stay the same as long as it is open. */
export interface DesignOperations {
  updateDesign: (change: Partial<PrintDesign>) => void;
  updateElement: (id: string, change: Partial<DesignElement>) => void;
  /** Puts a new element in front of all others and selects it. */
  addElement: (fields: Omit<DesignElement, "id">) => void;
  select: (id: string) => void;
  undo: () => void;
  redo: () => void;
  /** For what comes late, such as a photo that was still being read: changes the design as it is by then, if it is. */
  changeLater: (change: (design: PrintDesign) => PrintDesign) => void;
}

/** The open design with its way back. Changes go to the newest list, by the design's id. */
export function useOpenDesign(design: PrintDesign, setRows: ChangeDesigns) {
  const [history, setHistory] = useState(noHistory);
  const [selectedId, select] = useState("");
  const newest = useRef<{ design: PrintDesign; history: DesignHistory }>({ design, history });
  useEffect(() => {
    newest.current = { design, history };
  }, [design, history]);

  const operations = useMemo((): DesignOperations => {
    const { id } = newest.current.design;
    const store = (change: (design: PrintDesign) => PrintDesign) =>
      setRows((designs) => designs.map((known) => (known.id === id ? change(known) : known)), {
        isTyping: true,
      });
    const put = (next: PrintDesign, way: DesignHistory) => {
      newest.current = { design: next, history: way };
      setHistory(way);
      store(() => next);
    };
    const updateDesign = (change: Partial<PrintDesign>) => {
      const { design: before, history: way } = newest.current;
      if (changesNothing(before, change)) return;
      put({ ...before, ...change }, noteChange(way, before, Date.now()));
    };
    const step = (direction: "undo" | "redo") => {
      const { design: present, history: way } = newest.current;
      const found = stepThrough(way, direction, present);
      if (found) put(found.design, found.history);
    };
    return {
      updateDesign,
      updateElement: (elementId, change) => {
        const { design: before } = newest.current;
        const element = before.els.find((one) => one.id === elementId);
        if (!element || changesNothing(element, change)) return;
        const changed = changedElement(before, element, change);
        updateDesign({ els: before.els.map((one) => (one === element ? changed : one)) });
      },
      addElement: (fields) => {
        const element = { ...fields, id: newId("pe") };
        updateDesign({ els: [...newest.current.design.els, element] });
        select(element.id);
      },
      select,
      undo: () => step("undo"),
      redo: () => step("redo"),
      changeLater: (change) => {
        const { design: before, history: way } = newest.current;
        setHistory(noteChange(way, before, Date.now()));
        store(change);
      },
    };
  }, [setRows]);
  return {
    operations,
    selected: design.els.find(({ id }) => id === selectedId),
    canUndo: history.undo.length > 0,
    canRedo: history.redo.length > 0,
  };
}
