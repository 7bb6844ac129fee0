import type { PrintDesign } from "../../core/records/studio.ts";
import { remember } from "../../core/values/remember.ts";
import { productCardDemo } from "../cards/productFields.ts";
import { renderDesign } from "../drawing/renderDesign.ts";
import { layoutChange, newDesign } from "./designChanges.ts";

const widthPx = 360;

let last: Promise<unknown> = Promise.resolve();

/** A design as a small picture, "" when it can't be drawn. One after the other, and once a record; never stored. */
export const smallPicture = remember((design: PrintDesign): Promise<string> => {
  const picture = last.then(async () => {
    try {
      return (await renderDesign(design, widthPx)).toDataURL("image/jpeg", 0.85);
    } catch {
      return "";
    }
  });
  last = picture;
  return picture;
});

const countingIds = () => {
  let count = 0;
  return (prefix: string) => `${prefix}-${++count}`;
};

const samples = new Map<number, PrintDesign>();

/** A ready layout, filled with sample data: an empty frame says nothing. */
export function layoutSample(template: number): PrintDesign {
  let sample = samples.get(template);
  if (!sample) {
    const newId = countingIds();
    // No phrases: what is drawn keeps its own language.
    const f = {
      ...productCardDemo,
      itemEn: "Sample product",
      origin: "إنتاج مصر",
      bar: "622100010203",
    };
    const empty = { ...newDesign("flat", 0, newId), f, prod: f.item ?? "" };
    sample = { ...empty, ...layoutChange(empty, template, newId) };
    samples.set(template, sample);
  }
  return sample;
}
