import type { StockItem } from "../../core/records/stock.ts";
import type {
  DesignElement,
  PackageShape,
  PrintDesign,
  ProductCard,
} from "../../core/records/studio.ts";
import type { NewId } from "../../core/values/ids.ts";
import { retypedSize, templateElements, withFittingParts } from "./layouts.ts";
import { designSize, designTemplateSizes, packageShapes } from "./packageTables.ts";

/** The name that a design has until somebody gives it one. */
const unnamed = "تصميم جديد";

/** A design of a shape with a ready layout (0: empty), with the data of a product card when there is one. */
export function newDesign(
  shape: PackageShape,
  template: number,
  newId: NewId,
  card?: ProductCard,
): PrintDesign {
  const { mw, mh } = packageShapes[shape];
  const item = card?.f.item ?? "";
  const els = templateElements(template, item, newId, { mw, mh });
  return {
    id: newId("pd"),
    at: Date.now(),
    name: card ? item || "تصميم" : unnamed,
    cust: "",
    prod: item,
    shape,
    mw,
    mh,
    bg: "#ffffff",
    f: { ...card?.f },
    x: card ? card.x.map((line) => ({ ...line })) : [],
    lg: card?.lg ?? "ar",
    els: card
      ? els.map((element) =>
          element.k === "card" ? { ...element, cv: card.v, pal: card.pal } : element,
        )
      : els,
  };
}

/** What a ready layout changes. Its elements take the place of all others. */
export function layoutChange(
  design: PrintDesign,
  template: number,
  newId: NewId,
): Partial<PrintDesign> {
  const { f, prod, name } = design;
  // A name that nobody gave is no title.
  const own = prod || (name === unnamed ? "" : name);
  const size = designTemplateSizes[template];
  return {
    els: templateElements(template, own, newId, size ?? designSize(design)),
    ...(size && { ...size, bg: "#ffffff" }),
    ...(template === 5 && { lg: "both" as const, f: { ...f, item: f.item || own } }),
  };
}

/** Another width or height, mm. */
export function sizeChange(
  design: PrintDesign,
  change: Partial<Pick<PrintDesign, "mw" | "mh">>,
): Partial<PrintDesign> {
  const resized = designSize({ ...design, ...change });
  return { ...change, els: withFittingParts(design.els, designSize(design), resized) };
}

/** One element with other words, another place or look. */
export function changedElement(
  design: PrintDesign,
  element: DesignElement,
  change: Partial<DesignElement>,
): DesignElement {
  const changed = { ...element, ...change };
  if (element.k !== "text" || change.t === undefined) return changed;
  const sz = retypedSize(element, change.t, designSize(design));
  return sz === undefined ? changed : { ...changed, sz };
}

const withNewIds = (els: readonly DesignElement[], newId: NewId): DesignElement[] =>
  els.map((element) => ({ ...element, id: newId("pe") }));

/** Another design with everything of this one, but for its name. */
export function copiedDesign(
  design: PrintDesign,
  name: string,
  newId: NewId,
  isTemplate = design.tpl,
): PrintDesign {
  const copy = {
    ...design,
    id: newId("pd"),
    at: Date.now(),
    name,
    els: withNewIds(design.els, newId),
  };
  return isTemplate === undefined ? copy : { ...copy, tpl: isTemplate };
}

/** The product data of a card; what the card doesn't know is emptied. */
export const dataOfCard = ({ f, x }: ProductCard): Pick<PrintDesign, "f" | "x"> => ({
  f: { ...f },
  x: x.map((line) => ({ ...line })),
});

/** Name and barcode of a stock item, beside what is typed already. */
export function dataOfItem({ f }: PrintDesign, { name, bc }: StockItem): Pick<PrintDesign, "f"> {
  // Scanned, the barcode of the item before would sell that one.
  const isOther = f.item && f.item !== name;
  return { f: { ...f, item: name, ...((bc || isOther) && { bar: bc ?? "" }) } };
}

/** The steps that can be taken back and done again, the last one at the end. */
export interface DesignHistory {
  undo: readonly PrintDesign[];
  redo: readonly PrintDesign[];
  /** Time of the last change, ms. */
  changedAt: number;
}

export const noHistory: DesignHistory = { undo: [], redo: [], changedAt: 0 };

const mostSteps = 60;
const oneStepMs = 600;

/** Changes that follow each other closely are one step. */
export const noteChange = (
  { undo, changedAt }: DesignHistory,
  before: PrintDesign,
  now: number,
): DesignHistory => ({
  undo: now - changedAt > oneStepMs ? [...undo, before].slice(-mostSteps) : undo,
  redo: [],
  changedAt: now,
});

/** The design as it was before the last step, or after the one taken back; undefined when there is none. */
export function stepThrough(
  { undo, redo }: DesignHistory,
  way: "undo" | "redo",
  present: PrintDesign,
): { design: PrintDesign; history: DesignHistory } | undefined {
  const from = way === "undo" ? undo : redo;
  const design = from.at(-1);
  if (!design) return undefined;
  const rest = from.slice(0, -1);
  return {
    design,
    history:
      way === "undo"
        ? { undo: rest, redo: [...redo, present], changedAt: 0 }
        : { undo: [...undo, present], redo: rest, changedAt: 0 },
  };
}

/** Whether a change would leave the design as it is: touching an element is no step. */
export const changesNothing = <Fields extends object>(
  record: Fields,
  change: Partial<Fields>,
): boolean =>
  Object.entries(change).every(([name, value]) => record[name as keyof Fields] === value);
