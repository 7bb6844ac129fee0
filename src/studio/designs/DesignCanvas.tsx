/*
 * Lays an invisible box for each visible element over the drawn picture of the design, so that
 * elements can be chosen, moved and resized by pointer. A press starts a drag, moves update it in
 * local state, and letting go sends one change to the design. Pointer distances in pixels are
 * turned into percentages of the paper, the unit in which elements are stored, so the size on
 * screen doesn't matter.
 */
import { type CSSProperties, type PointerEvent, useRef, useState } from "react";

import type { DesignElement, PrintDesign } from "../../core/records/studio.ts";
import { classes } from "../../kit/classes.ts";
import {
  dragged,
  type Geometry,
  type Guide,
  roundedGeometry,
  snapGeometry,
} from "./elementGeometry.ts";
import { designSize } from "./packageTables.ts";
import type { DesignOperations } from "./useOpenDesign.ts";

interface DesignCanvasProps {
  design: PrintDesign;
  /** The latest drawing, as an address. */
  picture: string;
  selectedId: string | undefined;
  hasMagnet: boolean;
  operations: DesignOperations;
}

interface Drag {
  pointer: number;
  id: string;
  isResizing: boolean;
  /**
   * Where the pointer went down, in screen pixels, whereas start is in percent of the paper.
   */
  from: { x: number; y: number };
  start: Geometry;
  /** Undefined until the pointer moves: a mere touch changes nothing. */
  now?: Geometry & { guides: Guide[] };
}

/** The paper. While something is dragged, only its outline moves; the design changes when it is let go. */
export function DesignCanvas(props: DesignCanvasProps) {
  const { design, picture, selectedId, hasMagnet, operations } = props;
  const box = useRef<HTMLDivElement>(null);
  const [drag, setDrag] = useState<Drag>();
  // Used only as a ratio, which gives the box the shape of the paper.
  const { mw, mh } = designSize(design);

  const startDrag = (event: PointerEvent, element: DesignElement, isResizing: boolean) => {
    // Without this the press would go on to the paper, which clears the choice, and a press on the
    // resize handle would also reach its element and begin a move. It comes before the drag check
    // so that a second finger doesn't clear the choice either.
    event.stopPropagation();
    // A second finger changes nothing.
    if (drag) return;
    operations.select(element.id);
    // A locked element can still be chosen, but neither moved nor resized.
    if (element.lk) return;
    // Keeps later events of this pointer coming to the element, from where they bubble to the
    // paper's handlers, even when the finger leaves the paper.
    event.currentTarget.setPointerCapture(event.pointerId);
    const { id, x, y, w, h } = element;
    setDrag({
      pointer: event.pointerId,
      id,
      isResizing,
      from: { x: event.clientX, y: event.clientY },
      start: { x, y, w, h },
    });
  };
  const dragMove = (event: PointerEvent) => {
    if (!drag || !box.current || event.pointerId !== drag.pointer) return;
    const { width, height } = box.current.getBoundingClientRect();
    // On a paper 500 pixels wide, a move of 25 pixels gives 5. Height is worked out apart, since
    // the same 25 pixels are another share of it.
    const dx = ((event.clientX - drag.from.x) / width) * 100;
    const dy = ((event.clientY - drag.from.y) / height) * 100;
    // Stops only before the first real movement. Later a return to the starting point must count,
    // or the outline would stay at its last place.
    if (!drag.now && dx === 0 && dy === 0) return;
    // Counted from the start of the drag and not from the last step, so neither rounding nor
    // snapping adds up along the way.
    const moved = dragged(drag.start, dx, dy, drag.isResizing);
    const now = hasMagnet
      ? snapGeometry(design.els, drag.id, moved, drag.isResizing)
      : { ...moved, guides: [] };
    setDrag({ ...drag, now });
  };
  const endDrag = (event: PointerEvent) => {
    if (!drag || event.pointerId !== drag.pointer) return;
    // A cancelled pointer ends here too, so the last place shown is kept and not undone.
    if (drag.now) operations.updateElement(drag.id, roundedGeometry(drag.now));
    setDrag(undefined);
  };
  return (
    <div
      ref={box}
      className="tx-canvas"
      style={{ "--ratio": mw / mh } as CSSProperties}
      onPointerDown={() => operations.select("")}
      onPointerMove={dragMove}
      onPointerUp={endDrag}
      onPointerCancel={endDrag}
    >
      {picture && <img src={picture} alt="معاينة التصميم" draggable={false} />}
      {design.els
        .filter(({ hid }) => !hid)
        .map((element) => {
          const isChosen = element.id === selectedId;
          // The dragged element takes its unsaved place from the drag; the others, and one merely
          // touched, use the stored one.
          const { x, y, w, h } = (drag?.id === element.id && drag.now) || element;
          return (
            <i
              key={element.id}
              className={
                classes(isChosen && "is-on", element.k === "frm" && "is-hollow") || undefined
              }
              style={{ left: `${x}%`, top: `${y}%`, width: `${w}%`, height: `${h}%` }}
              onPointerDown={(event) => startDrag(event, element, false)}
            >
              {element.k === "frm" && <span />}
              {isChosen && !element.lk && (
                <b onPointerDown={(event) => startDrag(event, element, true)} />
              )}
            </i>
          );
        })}
      {drag?.now?.guides.map(({ isVertical, at }) => (
        <hr
          key={`${isVertical} ${at}`}
          className={isVertical ? undefined : "is-flat"}
          style={isVertical ? { left: `${at}%` } : { top: `${at}%` }}
        />
      ))}
    </div>
  );
}
