import { expect, test } from "vitest";

import type { WeighTicket } from "../../core/records/money.ts";
import { draw, loadStyles } from "../../kit/testPage.tsx";
import { WeighTicketView } from "./WeighTicketView.tsx";

const longName = "سعيد عبد الفتاح محمد السيد أبو المعاطي الشرقاوي من شركة النقل الحديثة";
const ticket: WeighTicket = {
  id: "w-1",
  no: "و-0001",
  st: "done",
  d: "18/12/2026",
  tm: "09:42",
  veh: "س ج ر 9021",
  drv: longName,
  item: longName,
  pid: "",
  pn: longName,
  dir: "in",
  w1: 28_600,
  w2: 11_900,
  net: 16_700,
  unit: "t",
  price: 13_000,
  amt: 217_100,
  cur: "EGP",
  note: "",
};

test("long names leave every weight on the paper", async () => {
  await loadStyles();
  draw(<WeighTicketView ticket={ticket} onClose={() => {}} />);
  const range = document.createRange();
  const paper = document.querySelector(".tx-paper")!.getBoundingClientRect();
  const outside = Array.from(document.querySelectorAll(".tx-paper dd"), (value) => {
    range.selectNodeContents(value);
    const { left, right } = range.getBoundingClientRect();
    return left < paper.left || right > paper.right ? value.textContent : undefined;
  });
  expect(outside.filter(Boolean)).toEqual([]);
});
