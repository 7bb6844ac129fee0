import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { party } from "../../../test/builders.ts";
import type { Change } from "../../core/records/change.ts";
import type { Cheque } from "../../core/records/money.ts";
import { draw } from "../../kit/testPage.tsx";
import { NewCheque } from "./NewCheque.tsx";

test("suppliers get cheques and customers bring them, unless told otherwise", async () => {
  let cheques: Cheque[] = [];
  const store: Change<Cheque[]> = (change) => {
    cheques = change(cheques);
    return true;
  };
  const parties = [
    party(),
    party({ id: "c-2", name: "المصنع", k: "s" }),
    party({ id: "c-3", name: "منى" }),
  ];
  draw(<NewCheque parties={parties} onChange={store} onMsg={() => {}} />);
  const changes = [
    ["المصنع"],
    ["أحمد"],
    ["صادر", "المصنع"],
    ["أحمد"],
    ["صادر", "أحمد"],
    [],
    ["منى"],
  ];
  for (const answers of changes) {
    for (const answer of answers) await page.getByText(answer).click();
    await page.getByLabelText("المبلغ").fill("5");
    await page.getByText("تسجيل الشيك").click();
  }
  expect(cheques.map(({ dir }) => dir)).toEqual(["out", "in", "out", "in", "out", "out", "in"]);
});
