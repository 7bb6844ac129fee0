import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { entry, party } from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { todayShort } from "../../core/values/dates.ts";
import { draw } from "../../kit/testPage.tsx";
import { duesNow } from "./alreadyPaid.ts";
import { DueClosing } from "./DueClosing.tsx";

const due = { id: "d-1", ref: "doc-1", dir: "in", amt: 300, cur: "EGP", st: "p", ts: 0 } as Due;
const debt = entry({ db: 300 });
const voucher = entry({ cr: 300, d: todayShort() });

const closing = (e: LedgerEntry[]) => {
  const onCollect = vi.fn<(due: Due, isPosted: boolean) => boolean>(() => true);
  const none = () => true;
  const account = party({ e });
  draw(
    <DueClosing
      due={duesNow([due], () => account)[0]!}
      onCollect={onCollect}
      party={account}
      name="أحمد"
      setDues={none}
      onToggle={none}
    />,
  );
  return onCollect;
};

test.each([
  [true, [debt]],
  [false, [debt, entry({ db: 100 }), voucher]],
  [true, [debt, entry({ cr: 100 })]],
])(
  "a due is recorded in the account (%s) unless a voucher has paid its first sum",
  async (isPosted, e) => {
    const onCollect = closing(e);
    await page.getByRole("button", { name: "تم التحصيل" }).click();
    const noBox = page.getByText("الفلوس دي مش هتتسجل في أي خزينة.");
    expect(noBox.elements()).toHaveLength(isPosted ? 1 : 0);
    await page.getByRole("button", { name: "تأكيد التحصيل" }).click();
    expect(onCollect).toHaveBeenCalledWith(expect.objectContaining({ id: due.id }), isPosted);
  },
);

test("a due that a voucher has paid is closed at once", async () => {
  const onCollect = closing([debt, voucher]);
  await page.getByRole("button", { name: "تم التحصيل" }).click();
  expect(onCollect).toHaveBeenCalledWith(expect.objectContaining({ id: due.id }), false);
});
