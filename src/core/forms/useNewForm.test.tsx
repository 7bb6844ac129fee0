import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { draw } from "../../kit/testPage.tsx";
import { loggedInUser } from "../access/currentUser.ts";
import type { UserRecord } from "../records/access.ts";
import { openStore } from "../storage/storedState.ts";
import { todayShort } from "../values/dates.ts";
import { useNewForm } from "./useNewForm.ts";

const evening = new Date(2026, 11, 24, 21);

function Entry({ account, onSaved }: { account: string; onSaved: () => void }) {
  const [form, setForm, startNext] = useNewForm(
    "test",
    () => ({ date: todayShort(), text: "" }),
    account,
    (typed) => ({ ...typed, text: `${typed.text}!` }),
  );
  return (
    <>
      <input
        aria-label="text"
        value={form.text}
        onChange={({ target }) => setForm({ ...form, text: target.value })}
      />
      <output>{form.date}</output>
      <button
        type="button"
        onClick={() => {
          startNext({ ...form, text: "" });
          onSaved();
        }}
      >
        save
      </button>
    </>
  );
}

let visit = 0;
const goOnTo = (account: string, onSaved = () => {}) =>
  draw(<Entry key={visit} account={account} onSaved={onSaved} />);
/** As on a way back into the section. */
const open = (account: string, onSaved?: () => void) => {
  visit++;
  goOnTo(account, onSaved);
};
const text = () => page.getByLabelText("text");

beforeEach(() =>
  vi.useFakeTimers({ toFake: ["Date", "setInterval", "clearInterval"], now: evening }),
);
afterEach(() => {
  vi.useRealTimers();
  loggedInUser.set(null);
});

test.each([
  { after: "a look elsewhere", account: "c-1", finds: "sugar" },
  { after: "a look at another account", account: "c-2", finds: "" },
  { after: "a night", hours: 12, account: "c-1", finds: "sugar", date: "25/12" },
  { after: "some days", hours: 60, account: "c-1", finds: "", date: "27/12" },
  { after: "another's login", by: "u-2", account: "c-1", finds: "" },
])(
  "after $after the entry begun holds «$finds»",
  async ({ hours = 0, by, account, finds, date = "24/12" }) => {
    open("c-1");
    await text().fill("sugar");
    vi.setSystemTime(evening.getTime() + hours * 3_600_000);
    if (by) loggedInUser.set({ id: by } as UserRecord);
    open(account);
    await expect.element(text()).toHaveValue(finds);
    await expect.element(page.getByRole("status")).toHaveTextContent(date);
  },
);

test("what is saved waits no more when the save leads to another screen", async () => {
  open("c-1", () => draw(<></>));
  await text().fill("sugar");
  await page.getByText("save").click();
  open("c-1");
  await expect.element(text()).toHaveValue("");
});

test("what only waited stays with its account; what is typed goes along with the screen", async () => {
  open("c-1");
  await text().fill("sugar");
  open("c-1");
  goOnTo("c-2");
  await expect.element(text()).toHaveValue("");
  goOnTo("c-1");
  await expect.element(text()).toHaveValue("sugar");
  await text().fill("oil");
  goOnTo("c-2");
  await expect.element(text()).toHaveValue("oil!");
  await page.getByText("save").click();
  open("c-1");
  await expect.element(text()).toHaveValue("");
});

test("each account and each user keeps what was begun there", async () => {
  const begun = [
    ["c-1", "u-1", "sugar"],
    ["c-2", "u-1", "oil"],
    ["c-1", "u-2", "tea"],
  ] as const;
  const enter = (account: string, id: string) => {
    loggedInUser.set({ id } as UserRecord);
    open(account);
  };
  for (const [account, user, typed] of begun) {
    enter(account, user);
    await text().fill(typed);
  }
  for (const [account, user, typed] of begun) {
    enter(account, user);
    await expect.element(text()).toHaveValue(typed);
  }
  enter("c-3", "u-1");
  await text().fill("rice");
  goOnTo("c-2");
  await expect.element(text()).toHaveValue("oil");
  goOnTo("c-4");
  await expect.element(text()).toHaveValue("");
  goOnTo("c-3");
  await expect.element(text()).toHaveValue("rice");
});

const begun = (typed: unknown) => ({ at: evening.getTime(), typed });

test.each([null, 5, begun(null), begun({ text: null }), begun({ text: 5, date: {} })])(
  "kept nonsense is no text: %j",
  async (kept) => {
    openStore<Record<string, unknown>>("acct.forms.new.v1", {}).set({ "test c-1 ": kept });
    open("c-1");
    await expect.element(text()).toHaveValue("");
    await text().fill("sugar");
    open("c-1");
    await expect.element(text()).toHaveValue("sugar");
  },
);

test("what is saved waits no more, and a form that lies open overnight goes on with the day", async () => {
  open("c-1");
  await text().fill("sugar");
  await page.getByText("save").click();
  open("c-1");
  await expect.element(text()).toHaveValue("");
  await text().fill("oil");
  vi.setSystemTime(new Date(2026, 11, 25, 8));
  vi.advanceTimersByTime(60_000);
  await expect.element(page.getByRole("status")).toHaveTextContent("25/12");
  await expect.element(text()).toHaveValue("oil");
});
