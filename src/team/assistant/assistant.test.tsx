/*
 * Checks what the assistant sends and how its screen behaves while it waits. The first test builds
 * books just over the account limit and compares the summary and the prompt at a fixed time. The
 * second one holds back the network answer by hand, so that typing can go on in between.
 */
import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { entry, item, party, stockMove } from "../../../test/builders.ts";
import { SectionWay } from "../../core/navigation/SectionWay.ts";
import type { Due } from "../../core/records/due.ts";
import { draw } from "../../kit/testPage.tsx";
import { AssistantScreen } from "./AssistantScreen.tsx";
import { assistantDataSummary, assistantPrompt } from "./booksSummary.ts";

afterEach(() => vi.unstubAllGlobals());

const due = (fields: Partial<Due>): Due => ({
  id: "",
  party: "",
  dir: "in",
  amt: 0,
  cur: "EGP",
  due: "5/3",
  st: "p",
  note: "",
  ts: 0,
  ...fields,
});

test("the largest balances go along, whatever their side, and what is left out is told", () => {
  // With the supplier there are 83 accounts for 80 places. The balances are 0 to 81 and 800, so 0,
  // 1 and 2 drop out and 3 comes last.
  const parties = Array.from({ length: 82 }, (_, i) =>
    party({ id: `c-${i}`, name: `عميل ${i}`, e: [entry({ db: i, d: "5/3" })] }),
  );
  const supplier = party({
    id: "s-1",
    name: "مورد",
    k: "s",
    e: [entry({ cr: 900, d: "1/3" }), entry({ db: 100, d: "" })],
  });
  // The first due has no known party and no readable date, and the second is not pending.
  const books = {
    parties: [...parties, supplier],
    dues: [
      due({ id: "d-1", party: "gone", due: "لسه", dir: "in", amt: 5 }),
      due({ id: "d-2", party: "s-1", st: "d" }),
      due({ id: "d-3", party: "s-1", dir: "out", due: "20/12", ts: Date.UTC(2025, 11, 1) }),
    ],
    inv: [item({ id: "i-1", name: "سكر", m: [stockMove({ qi: 4 })] })],
  };
  // Months count from 0: this is 6 March, one hour past midnight local time. From 20 December it
  // is 76 days.
  const now = new Date(2026, 2, 6, 1);
  const { data, partial } = assistantDataSummary(books, now);
  expect(data.today).toBe("2026-03-06");
  expect(data.accounts).toHaveLength(80);
  expect(data.accounts[0]).toEqual({
    name: "مورد",
    type: "supplier",
    currency: "EGP",
    balance: 800,
    balanceSide: "we_owe",
    volume: 900,
    transactions: 1,
    lastDate: "1/3",
    business: "",
  });
  expect(data.accounts.at(-1)!.balance).toBe(3);
  expect(data.pendingDueDates).toMatchObject([
    { party: "", direction: "to_collect", daysLeft: null },
    { party: "مورد", direction: "to_pay", daysLeft: -76 },
  ]);
  expect(data.inventory).toEqual([{ item: "سكر", stock: 4 }]);
  expect(partial).toEqual(["accounts: 80 of 83 sent"]);
  expect(assistantPrompt("مين؟", books, now)).toContain("accounts: 80 of 83 sent");
});

test("a question typed while the answer is on its way stays", async () => {
  let answer: (response: Response) => void = () => {};
  // The promise stays open until `answer` is called below.
  vi.stubGlobal("fetch", () => new Promise<Response>((resolve) => (answer = resolve)));
  const ai = { gem: { k: "key-of-the-test", m: "" }, ok: true, setOk: () => {} };
  draw(
    <SectionWay value={(section) => (section === "cap" ? () => {} : undefined)}>
      <AssistantScreen parties={[]} dues={[]} inv={[]} ai={ai} setGem={() => {}} />
    </SectionWay>,
  );
  const field = page.getByLabelText("سؤال");
  await field.fill("مين عليه؟");
  await page.getByRole("button", { name: "اسأل" }).click();
  await field.fill("والموردين؟");
  // The model's text is itself JSON, packed into the JSON of the response.
  const text = JSON.stringify({ answer: "محدش" });
  answer(new Response(JSON.stringify({ candidates: [{ content: { parts: [{ text }] } }] })));
  // Waiting for the answer first makes the next check count: before it arrives the field would not
  // have been emptied anyway.
  await expect.element(page.getByText("محدش")).toBeVisible();
  await expect.element(field).toHaveValue("والموردين؟");
  // SectionWay gives a way for "cap" alone, so the button to the dues is not drawn.
  expect(page.getByRole("button", { name: "المستحقات المالية" }).query()).toBeNull();
});
