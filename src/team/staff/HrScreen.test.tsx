import { useState } from "react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import type { Change } from "../../core/records/change.ts";
import type { HrData } from "../../core/records/staff.ts";
import { draw } from "../../kit/testPage.tsx";
import { HrScreen } from "./HrScreen.tsx";

let stored: HrData;

function Staff() {
  const [hr, setHr] = useState(stored);
  const change: Change<HrData> = (step) => {
    setHr((stored = step(stored)));
    return true;
  };
  const none = { pay: [], setPay: () => true, cash: [], deletedBoxes: [] };
  return (
    <HrScreen
      {...none}
      hr={hr}
      setHr={change}
      onMsg={() => {}}
      onPay={() => true}
      onUndoPay={() => true}
    />
  );
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["Date", "setInterval"], now: new Date(2026, 3, 23, 20) });
  stored = { emps: [{ id: "em-1", name: "منى", cur: "EGP" }], att: {} };
  draw(<Staff />);
});
afterEach(() => vi.useRealTimers());

const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
const open = (name: string) => page.getByRole("tab", { name }).click();
const sleep = () => {
  vi.setSystemTime(new Date(2026, 3, 24, 8));
  vi.advanceTimersByTime(60_000);
};

test("attendance left open overnight marks the new day, and a day that was chosen stays", async () => {
  await open("الموظفين والحضور");
  await press("حاضر");
  sleep();
  await expect.element(page.getByText("2026-04-24")).toBeVisible();
  await press("حاضر");
  expect(stored.att).toEqual({ "2026-04-23": { "em-1": "ح" }, "2026-04-24": { "em-1": "ح" } });

  await press("اليوم اللي قبله");
  vi.setSystemTime(new Date(2026, 3, 25, 8));
  vi.advanceTimersByTime(60_000);
  await expect.element(page.getByText("الخميس")).toBeVisible();
});

test("the dashboard and a new request follow the day too", async () => {
  await expect.element(page.getByText("04-23")).toBeVisible();
  sleep();
  await expect.element(page.getByText("04-24")).toBeVisible();
  await open("الطلبات والموافقات");
  await press("طلب جديد");
  vi.setSystemTime(new Date(2026, 3, 25, 8));
  vi.advanceTimersByTime(60_000);
  await page.getByLabelText("الموظف", { exact: true }).selectOptions("منى");
  await press("سجّل الطلب");
  expect(stored.req).toMatchObject([{ from: "2026-04-25", to: "2026-04-25" }]);
});

test("the last day of a leave is typed digit by digit, and never lies before the first one", async () => {
  await open("الطلبات والموافقات");
  await press("طلب جديد");
  await page.getByLabelText("الموظف", { exact: true }).selectOptions("منى");
  for (const typed of ["12122026", "01012026"]) {
    (page.getByLabelText("إلى", { exact: true }).element() as HTMLElement).focus();
    await userEvent.keyboard(typed);
    await press("سجّل الطلب");
  }
  expect(stored.req?.map(({ to }) => to)).toEqual(["2026-04-23", "2026-12-12"]);
});
