/*
 * Turns the typed form, together with the stock item and the company, into the model that the
 * brochure is drawn from, and into plain text for an advertisement. The text is built from that
 * same model, so both show the same name, price and contact details.
 */
import { appDisplayName } from "../../core/appInfo.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { BrochureModel } from "./renderBrochure.ts";

export const brochureSizes = { sq: { W: 1080, H: 1350 }, a4: { W: 1240, H: 1754 } };

/** As typed: prices are printed, never read. */
export interface BrochureForm {
  name: string;
  specs: string;
  price: string;
  old: string;
  offer: string;
  until: string;
  phone: string;
  line: string;
  photo: string;
  pal: number;
  size: keyof typeof brochureSizes;
}

interface BrochureSource {
  item: StockItem;
  /** The currency's symbol. */
  unit: string;
  company: CompanyInfo;
}

export function brochureModel(form: BrochureForm, { item, unit, company }: BrochureSource) {
  // Trimmed first because && hands an empty string on: a blank price prints neither currency nor
  // unit, while 75 becomes "75 ج / كجم".
  const price = form.price.trim();
  const old = form.old.trim();
  const until = form.until.trim();
  return {
    ...brochureSizes[form.size],
    pal: form.pal,
    name: form.name.trim() || item.name,
    specs: form.specs,
    price: price && `${price} ${unit}${item.unit ? ` / ${item.unit}` : ""}`,
    old: old && `${old} ${unit}`,
    offer: form.offer.trim(),
    until: until && `العرض ${until}`,
    phone: form.phone.trim(),
    addr: company.addr || "",
    photo: form.photo,
    line: form.line.trim(),
    brand: appDisplayName,
  } satisfies BrochureModel;
}

/** An advertisement of what was typed, ready to be changed and sent. */
export function composeAdText(form: BrochureForm, source: BrochureSource): string {
  const { name, specs, price, old, offer, phone, addr, line } = brochureModel(form, source);
  // Read from the form again, as the model's own value already has a word put before it.
  const until = form.until.trim();
  // Blank lines turn into empty strings here and are dropped by the filter at the end.
  const points = specs.split("\n").map((point) => point.trim());
  return [
    name,
    ...points.map((point) => point && `• ${point}`),
    price && `السعر: ${price}${old && ` (بدل ${old})`}`,
    offer && `${offer}${until && ` - ${until}`}`,
    phone && `للطلب: ${phone}`,
    addr,
    line,
  ]
    .filter(Boolean)
    .join("\n");
}
