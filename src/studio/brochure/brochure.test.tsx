/*
 * Checks the brochure in two ways: the advertisement text is compared line by line, and the drawn
 * canvas is read back pixel by pixel. The drawing tests look for palette colours at places worked
 * out from the layout, so moving the price panel or the dots means changing these coordinates too.
 */
import { expect, test } from "vitest";

import { defaultSettings } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { type BrochureForm, brochureModel, composeAdText } from "./brochureForm.ts";
import { renderBrochure } from "./renderBrochure.ts";

/**
 * Blank throughout except for the old price, so the first test also shows that an old price
 * without a price is not printed.
 */
const form: BrochureForm = {
  name: " ",
  specs: "",
  price: "",
  old: "90",
  offer: "",
  until: "",
  phone: "",
  line: "",
  photo: "",
  pal: 0,
  size: "sq",
};
const source = {
  item: { id: "i", name: "سكر", unit: "كجم" } as StockItem,
  unit: "ج",
  company: { ...defaultSettings.co, addr: "" },
};

test("an advertisement holds what was typed and nothing else", () => {
  expect(composeAdText(form, source)).toBe("سكر");
  const full = {
    ...form,
    specs: " ناعم \n\nأبيض",
    price: "٧٥",
    offer: "خصم 10%",
    until: "لحد الخميس",
    phone: "010",
    line: "توصيل",
  };
  expect(composeAdText(full, source).split("\n")).toEqual([
    "سكر",
    "• ناعم",
    "• أبيض",
    "السعر: ٧٥ ج / كجم (بدل 90 ج)",
    "خصم 10% - لحد الخميس",
    "للطلب: 010",
    "توصيل",
  ]);
});

test("points never reach the price below them", async () => {
  const specs = Array.from({ length: 8 }, () => "كلام طويل جدا عن الصنف ".repeat(6)).join("\n");
  // On a canvas 1350 high the price panel begins at 1350 - 300 = 1050, so row 1060 must be panel
  // colour and row 1045 still background.
  const model = brochureModel({ ...form, specs, price: "75" }, source);
  const colourAt = (canvas: HTMLCanvasElement, x: number, y: number) =>
    canvas.getContext("2d")!.getImageData(x, y, 1, 1).data.join(" ");
  const canvas = await renderBrochure({ ...model, photo: "data:image/png;base64,AAAA" });
  expect([canvas.width, canvas.height]).toEqual([1080, 1350]);
  // A line of the price panel above its text, and the free strip over it.
  for (let x = 100; x < 980; x += 4) expect(colourAt(canvas, x, 1060)).toBe("11 79 60 255");
  for (let x = 100; x < 980; x += 4) expect(colourAt(canvas, x, 1045)).toBe("244 241 230 255");
});

test.each([
  { offer: "", hasPhoto: false },
  { offer: "خصم 10%", hasPhoto: false },
  { offer: "خصم 10%", hasPhoto: true },
])("a very long name leaves room for all points (%o)", async ({ offer, hasPhoto }) => {
  // Doubled so that the name wraps and competes with the points for room.
  const name = "رز بلدي مصري فاخر حبة عريضة محصول جديد درجة أولى تعبئة خاصة للتصدير".repeat(2);
  const specs = "محصول جديد\nحبة عريضة\nتعبئة 5 كجم\nمن الفلاح على طول";
  const photo = hasPhoto ? document.createElement("canvas").toDataURL() : "";
  const canvas = await renderBrochure(
    brochureModel({ ...form, name, specs, offer, photo }, source),
  );
  // Each point begins with a dot of its own.
  const { data } = canvas.getContext("2d")!.getImageData(1008, 200, 1, 840);
  // Column 1008 runs through the centres of the dots, and the text of a point ends further left,
  // at 980.
  const isDot = Array.from(
    { length: 840 },
    (_, y) => data.subarray(4 * y, 4 * y + 3).join() === "201,162,39",
  );
  // Counts where a run of dot colour begins, so a dot many pixels high counts once.
  expect(isDot.filter((dot, y) => dot && !isDot[y - 1])).toHaveLength(4);
});
