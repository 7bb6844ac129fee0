import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { entry, party } from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { formatDayMonthYear, todayShort } from "../../core/values/dates.ts";
import { draw } from "../../kit/testPage.tsx";
import { DuePanel } from "./DuePanel.tsx";

const today = formatDayMonthYear(new Date());
const due: Due = {
  id: "d-1",
  party: "c-1",
  dir: "in",
  amt: 500,
  cur: "EGP",
  due: today,
  note: "قسط 1 من 6",
  st: "p",
  ts: 0,
  plan: "p-1",
};
const ai = { gem: { k: "", m: "" }, ok: false, setOk: () => {} };
const isStored = () => true;

test.each<[why: string, lines: Partial<LedgerEntry>[], hint: string, asked?: number]>([
  ["nothing is paid", [{ db: 3000 }], ""],
  ["a voucher paid this instalment", [{ db: 3000 }, { cr: 500 }], `فيه دفعة متسجلة يوم ${today}.`],
  ["a voucher paid a part", [{ db: 500 }, { cr: 300 }], "رصيد الحساب دلوقتي: 200 ج عليه"],
  ["the account holds no sales", [{ cr: 300 }], ""],
  ["it asks for what a voucher has left", [{ db: 3000 }, { cr: 800 }], "", 800],
])("below a reminder, when %s", async (_, lines, hint, asked) => {
  const e = lines.map((line) => entry({ ...line, d: todayShort() }));
  const book = { parties: [], days: 0, isOpen: true, ai };
  const calls = { onToggle: () => {}, setDues: isStored, onCollect: isStored };
  draw(
    <DuePanel
      {...book}
      {...calls}
      due={{ ...due, ...(asked && { asked }) }}
      party={party({ e })}
      name="أحمد"
    />,
  );
  await expect.element(page.getByLabelText("نص الرسالة")).toHaveAccessibleDescription(hint);
});
