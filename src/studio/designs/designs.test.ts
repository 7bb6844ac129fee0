import { expect, test } from "vitest";

import { countingIds, item } from "../../../test/builders.ts";
import type { DesignElement, PrintDesign } from "../../core/records/studio.ts";
import {
  changedElement,
  copiedDesign,
  dataOfItem,
  type DesignHistory,
  layoutChange,
  newDesign,
  noHistory,
  noteChange,
  sizeChange,
  stepThrough,
} from "./designChanges.ts";
import { alignOnPage, dragged, moveLayer, nudgeElement, snapGeometry } from "./elementGeometry.ts";

const box = (id: string, x: number, y: number, w: number, h: number): DesignElement => ({
  id,
  k: "rect",
  x,
  y,
  w,
  h,
});

test.each([
  { title: "the nearest line wins", from: [31, 70, 20, 10], to: [30, 70, 20, 10], guides: [30] },
  { title: "of equal ones the first", from: [1, 70, 96, 10], to: [0, 70, 96, 10], guides: [0] },
  { title: "1.4 away is too far", from: [31.4, 70, 13, 10], to: [31.4, 70, 13, 10], guides: [] },
  { title: "a thin line stays thin", from: [8, 70, 21, 0.8], to: [9, 70, 21, 0.8], guides: [30] },
])("$title", ({ from, to, guides }) => {
  const [x, y, w, h] = from as [number, number, number, number];
  const snapped = snapGeometry([box("a", 30, 20, 20, 20)], "b", { x, y, w, h }, false);
  expect([snapped.x, snapped.y, snapped.w, snapped.h]).toEqual(to);
  expect(snapped.guides.map(({ at }) => at)).toEqual(guides);
});

test("resizing stops at 3, or where a thinner element stands already", () => {
  expect(dragged(box("a", 10, 10, 20, 20), -19, -30, true)).toMatchObject({ w: 3, h: 3 });
  expect(nudgeElement(box("a", 8, 50, 84, 0.8), 0, 1, 0, -3)).toEqual({
    x: 8,
    y: 51,
    w: 84,
    h: 0.8,
  });
  expect(alignOnPage(box("a", 8, 50, 33.3, 10), "c")).toEqual({ x: 33.4 });
});

test("a layer goes one step, and nowhere beyond the ends", () => {
  const els = [box("a", 0, 0, 1, 1), box("b", 0, 0, 1, 1)];
  expect(moveLayer(els, "a", 1).map(({ id }) => id)).toEqual(["b", "a"]);
  expect(moveLayer(els, "b", 1)).toBe(els);
});

test("fifty edits, taken back to the start and done again, end where they ended", () => {
  const newId = countingIds();
  let design: PrintDesign = newDesign("flat", 2, newId);
  let history: DesignHistory = noHistory;
  const start = design;
  for (let i = 0; i < 50; i++) {
    const changed = { ...design, name: `تصميم ${i}`, mw: 100 + ((i * 37) % 90) };
    history = noteChange(history, design, 1000 * (i + 1));
    design = changed;
  }
  const end = design;
  const walk = (way: "undo" | "redo") => {
    for (let step = stepThrough(history, way, design); step;) {
      ({ design, history } = step);
      step = stepThrough(history, way, design);
    }
  };
  walk("undo");
  expect(design).toEqual(start);
  walk("redo");
  expect(design).toEqual(end);
});

test("quick changes are one step, and a new one ends the way forward", () => {
  const design = newDesign("flat", 0, countingIds());
  let history = noHistory;
  for (const now of [1000, 1300, 1600, 1900]) history = noteChange(history, design, now);
  expect(history.undo).toHaveLength(1);
  const step = stepThrough(history, "undo", { ...design, name: "جديد" })!;
  expect(step.history.redo).toHaveLength(1);
  expect(noteChange(step.history, design, 1901).redo).toEqual([]);
  let long = noHistory;
  for (let i = 1; i < 70; i++) long = noteChange(long, { ...design, mw: i }, i * 1000);
  expect(long.undo.map(({ mw }) => mw).slice(0, 2)).toEqual([10, 11]);
});

test("a layout takes the product as its title, never the name that nobody gave", () => {
  const newId = countingIds();
  const design = newDesign("flat", 0, newId);
  const titles = (change: Partial<PrintDesign>) => change.els!.flatMap(({ t }) => t ?? []);
  expect(titles(layoutChange(design, 1, newId))).not.toContain("تصميم جديد");
  expect(titles(layoutChange({ ...design, prod: "بن" }, 1, newId))).toContain("بن");
  expect(layoutChange({ ...design, prod: "بن" }, 5, newId)).toMatchObject({
    shape: "lbl",
    mw: 100,
    mh: 140,
    lg: "both",
    f: { item: "بن" },
  });
});

test("a layout's title follows the size of the paper, one that was set by hand stays", () => {
  const design = newDesign("lbl", 1, countingIds());
  const titleOf = ({ els }: Partial<PrintDesign>) => els?.find(({ k }) => k === "text")?.sz;
  expect(titleOf(design)).toBe(7);
  const small = { ...design, ...sizeChange(design, { mw: 60, mh: 30 }) };
  expect(titleOf(small)).toBe(2.5);
  expect(titleOf(layoutChange(small, 1, countingIds()))).toBe(2.5);
  expect(titleOf(sizeChange(small, { mh: 90 }))).toBe(7);
  const byHand = small.els.map((one) => (one.k === "text" ? { ...one, sz: 4 } : one));
  expect(titleOf(sizeChange({ ...small, els: byHand }, { mh: 90 }))).toBe(4);
});

test("a layout's title follows its words, and then the paper; one that was set by hand stays", () => {
  const long = "زيت زيتون بكر ممتاز معصور على البارد 5 لتر عبوة عائلية";
  const design = newDesign("lbl", 1, countingIds());
  const [, title] = design.els as [DesignElement, DesignElement];
  const sizes = (element: DesignElement) => {
    const typed = { ...design, els: [changedElement(design, element, { t: long })] };
    return [typed, sizeChange(typed, { mh: 60 })].map(({ els }) => els![0]!.sz);
  };
  expect(sizes(title)).toEqual([4, 3]);
  expect(sizes({ ...title, sz: 9 })).toEqual([9, 9]);
  expect(changedElement(design, { ...title, x: 1 }, { t: "بن" })).toMatchObject({ sz: 7, t: "بن" });
});

test("a layout's barcode takes a wider share of small paper, one that was moved stays", () => {
  const design = newDesign("lbl", 2, countingIds());
  const placeOf = ({ els }: Partial<PrintDesign>) => {
    const { x, w } = els!.find(({ k }) => k === "bar")!;
    return [x, w];
  };
  expect(placeOf(design)).toEqual([25, 50]);
  const small = { ...design, ...sizeChange(design, { mw: 40 }) };
  expect(placeOf(small)).toEqual([3.5, 93]);
  expect(placeOf(sizeChange(small, { mw: 100 }))).toEqual([25, 50]);
  const moved = small.els.map((one) => (one.k === "bar" ? { ...one, x: 20 } : one));
  expect(placeOf(sizeChange({ ...small, els: moved }, { mw: 100 }))).toEqual([20, 93]);
});

test.each([
  { f: { item: "شاي", bar: "6221" }, bar: "" },
  { f: { item: "عسل", bar: "6222" }, bar: "6222" },
  { f: { bar: "6222" }, bar: "6222" },
])("honey without a barcode in stock, filled in over $f, is printed with «$bar»", ({ f, bar }) => {
  const design = { ...newDesign("lbl", 2, countingIds()), f };
  expect(dataOfItem(design, item({ name: "عسل" }))).toEqual({ f: { item: "عسل", bar } });
});

test("a copy shares no element with its source", () => {
  const newId = countingIds();
  const design = newDesign("box", 1, newId);
  const copy = copiedDesign(design, "نسخة", newId);
  const ids = new Set(design.els.map(({ id }) => id));
  expect(copy.els.some(({ id }) => ids.has(id))).toBe(false);
  expect(copy).toMatchObject({ name: "نسخة", mw: design.mw });
  expect("tpl" in copy).toBe(false);
});
