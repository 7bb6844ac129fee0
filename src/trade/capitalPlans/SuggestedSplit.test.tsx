import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { draw } from "../../kit/testPage.tsx";
import { emptyPlan } from "./capitalPlans.ts";
import { SuggestedSplit } from "./SuggestedSplit.tsx";

afterEach(() => vi.restoreAllMocks());

const reply = (text: string) =>
  new Response(JSON.stringify({ candidates: [{ content: { parts: [{ text }] } }] }));
const split = (...percents: number[]) =>
  JSON.stringify({ buckets: percents.map((pct) => ({ n: `بند ${pct}`, pct, why: "لازم" })) });

function show(desc: string) {
  const onApply = vi.fn<(buckets: { pct: number }[]) => void>();
  const ai = { gem: { k: "invented", m: "" }, ok: true, setOk: () => {} };
  draw(
    <SuggestedSplit ai={ai} draft={{ ...emptyPlan, capital: "1000", desc }} onApply={onApply} />,
  );
  return onApply;
}

test("a suggestion is taken over with its percents brought to 100", async () => {
  vi.spyOn(globalThis, "fetch").mockResolvedValue(reply(split(50, 30, 30)));
  const onApply = show("right");
  await page.getByText("اقترح توزيع").click();
  await page.getByText("طبّق الاقتراح (تقدر تعدّله)").click();
  expect(onApply.mock.calls[0]?.[0].map(({ pct }) => pct)).toEqual([45.4, 27.3, 27.3]);
});

test.each([
  { title: "short of entries", text: split(50, 50), error: "الرد مش مفهوم" },
  { title: "cut off", text: '{"buckets":[', error: "تعذرت القراءة" },
])("an answer that is $title changes nothing and says so", async ({ title, text, error }) => {
  vi.spyOn(globalThis, "fetch").mockResolvedValue(reply(text));
  const onApply = show(title);
  await page.getByText("اقترح توزيع").click();
  await expect.element(page.getByRole("alert")).toHaveTextContent(new RegExp(error));
  await expect.element(page.getByText("اقترح توزيع")).toBeEnabled();
  expect(onApply).not.toHaveBeenCalled();
});
