import { useState } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { draw } from "../../kit/testPage.tsx";
import { loggedInUser } from "../access/currentUser.ts";
import type { UserRecord } from "../records/access.ts";
import type { Party } from "../records/party.ts";
import { PartyPicker } from "./PartyPicker.tsx";

const party = (i: number, fields: Partial<Party> = {}): Party => ({
  id: `c-${i}`,
  name: `عميل ${i}`,
  cur: "EGP",
  e: [],
  ...fields,
});
const parties = (count: number) => Array.from({ length: count }, (_, i) => party(i));

function Form({ list, onChange }: { list: Party[]; onChange: (value: string) => void }) {
  const [value, setValue] = useState("gone");
  const change = (next: string) => {
    setValue(next);
    onChange(next);
  };
  return (
    <PartyPicker label="العميل" parties={list} value={value} onChange={change} noneLabel="بدون" />
  );
}

afterEach(() => loggedInUser.set(null));

test("six parties stand in sight, seven are searched for", () => {
  draw(<Form list={parties(6)} onChange={() => undefined} />);
  expect(page.getByRole("radio").elements()).toHaveLength(7);
  draw(<Form list={parties(7)} onChange={() => undefined} />);
  expect(page.getByRole("radio").elements()).toHaveLength(0);
  expect(document.body.textContent).toContain("لسه ما اخترتش");
});

test("Enter takes the one hit, and nothing when there are more", async () => {
  const onChange = vi.fn<(value: string) => void>();
  const risky = party(20, { name: "سمير", warn: "شيك مرتجع" });
  draw(<Form list={[...parties(20), risky]} onChange={onChange} />);
  await page.getByRole("button", { name: "اختيار" }).click();
  expect(document.body.textContent).toContain("من غير ما نعرض كل الأسماء");

  await userEvent.keyboard("عميل{Enter}");
  expect(onChange).not.toHaveBeenCalled();
  expect(document.body.textContent).toContain("فيه 12 كمان");
  await userEvent.keyboard("{Control>}a{/Control}سمير{Enter}");
  expect(onChange).toHaveBeenCalledExactlyOnceWith("c-20");
  await expect.element(page.getByRole("alert")).toHaveTextContent("شيك مرتجع");

  await page.getByRole("button", { name: "تغيير" }).click();
  await userEvent.keyboard("عميل{Escape}");
  await expect.element(page.getByRole("button", { name: "تغيير" })).toHaveFocus();
  expect(onChange).toHaveBeenCalledOnce();
});

test.each([
  { right: "parties", balances: 7, phones: 0 },
  { right: "pos", balances: 0, phones: 2 },
])(
  "who has the right $right sees $balances balances among the hits, and $phones phones of one name",
  async ({ right, balances, phones }) => {
    const list = parties(7).map((each, i) => ({ ...each, ph: `0100${i}` }));
    list[1]!.name = list[0]!.name;
    loggedInUser.set({ role: "staff", perms: [right] } as unknown as UserRecord);
    draw(<Form list={list} onChange={() => undefined} />);
    await page.getByRole("button", { name: "اختيار" }).click();
    await userEvent.keyboard("عميل");
    await expect.poll(() => page.getByRole("button", { name: /^عميل/ }).elements()).toHaveLength(7);
    expect(page.getByText("صفر").elements()).toHaveLength(balances);
    expect(page.getByText("0100").elements()).toHaveLength(phones);
  },
);
