import { useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { CopyButton } from "./CopyButton.tsx";
import { Dialog } from "./Dialog.tsx";
import { FileButton } from "./FileButton.tsx";
import { LongList } from "./LongList.tsx";
import { Page } from "./Page.tsx";
import { PlainButton } from "./PlainButton.tsx";
import { Row } from "./Row.tsx";
import { Table } from "./Table.tsx";
import { Tabs } from "./Tabs.tsx";
import { draw, loadStyles } from "./testPage.tsx";
import { TextField } from "./TextField.tsx";

const button = (name: string) => page.getByRole("button", { name, exact: true });
const focused = () => document.activeElement?.textContent;

function Question({ onClose }: { onClose: () => void }) {
  const [isOpen, setIsOpen] = useState(false);
  const close = () => {
    onClose();
    setIsOpen(false);
  };
  return (
    <>
      <PlainButton onClick={() => setIsOpen(true)}>سؤال</PlainButton>
      {isOpen && (
        <Dialog
          title="متأكد؟"
          onClose={close}
          actions={<PlainButton onClick={close}>لا</PlainButton>}
        >
          <TextField label="السبب" value="" onChange={() => {}} />
        </Dialog>
      )}
    </>
  );
}

test("a dialog takes the focus, closes at Escape and gives the focus back", async () => {
  const onClose = vi.fn<() => void>();
  draw(<Question onClose={onClose} />);
  await button("سؤال").click();
  expect(document.activeElement?.tagName).toBe("INPUT");
  await userEvent.keyboard("{Escape}");
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(document.querySelector("dialog")).toBeNull();
  expect(focused()).toBe("سؤال");

  await button("سؤال").click();
  await button("لا").click();
  expect(focused()).toBe("سؤال");
  expect(onClose).toHaveBeenCalledTimes(2);
});

function ThreeTabs() {
  const [value, setValue] = useState("1");
  const tabs = ["1", "2", "3"].map((name) => ({ value: name, label: name }));
  return <Tabs label="تبويبات" tabs={tabs} value={value} onChange={setValue} />;
}

test.each([
  { english: false, keys: "{ArrowLeft}", reached: "2" },
  { english: false, keys: "{ArrowRight}", reached: "3" },
  { english: true, keys: "{ArrowRight}", reached: "2" },
  { english: true, keys: "{End}{ArrowRight}", reached: "1" },
])(
  "in tabs, English $english, the keys $keys lead to tab $reached",
  async ({ english, keys, reached }) => {
    draw(
      <Page english={english}>
        <ThreeTabs />
      </Page>,
    );
    await page.getByRole("tab", { name: "1" }).click();
    await userEvent.keyboard(keys);
    expect(focused()).toBe(reached);
    expect(document.querySelector("[aria-selected=true]")?.textContent).toBe(reached);
  },
);

test("the chosen tab of a long line is in sight", async () => {
  await loadStyles();
  const tabs = Array.from({ length: 30 }, (_, index) => ({
    value: `${index}`,
    label: `تبويب ${index}`,
  }));
  draw(
    <Page>
      <Tabs label="تبويبات" tabs={tabs} value="29" onChange={() => {}} />
    </Page>,
  );
  await expect.element(page.getByRole("tab", { name: "تبويب 29" })).toBeInViewport({ ratio: 0.5 });
});

test("a busy or unavailable button stays in reach and does nothing", async () => {
  const onClick = vi.fn<() => void>();
  draw(
    <>
      <PlainButton busy onClick={onClick}>
        شغال
      </PlainButton>
      <PlainButton unavailable onClick={onClick}>
        مقفول
      </PlainButton>
    </>,
  );
  for (const name of ["شغال", "مقفول"]) {
    (button(name).element() as HTMLElement).focus();
    expect(focused()).toBe(name);
    await userEvent.keyboard("{Enter}");
  }
  expect(onClick).not.toHaveBeenCalled();
});

test("a text is copied without a clipboard interface, from a dialog too", async () => {
  const clipboard = vi.spyOn(navigator, "clipboard", "get").mockReturnValue(undefined as never);
  const copied: string[] = [];
  const listen = ({ target }: ClipboardEvent) => copied.push((target as HTMLTextAreaElement).value);
  document.addEventListener("copy", listen);
  draw(
    <Dialog title="كود" onClose={() => {}}>
      <CopyButton text={() => "سطر 1\nسطر 2"}>نسخ</CopyButton>
    </Dialog>,
  );
  await button("نسخ").click();
  await expect.element(button("اتنسخ ✓")).toBeVisible();
  expect(copied).toEqual(["سطر 1\nسطر 2"]);
  expect(focused()).toBe("اتنسخ ✓");
  document.removeEventListener("copy", listen);
  clipboard.mockRestore();
});

test("the same file can be chosen twice", async () => {
  const names: string[] = [];
  draw(
    <FileButton accept="text/csv" onFiles={(files) => names.push(...files.map(({ name }) => name))}>
      ملف
    </FileButton>,
  );
  const input = document.querySelector("input");
  const file = new File(["1"], "a.csv", { type: "text/csv" });
  for (const _ of [1, 2]) await userEvent.upload(input as HTMLInputElement, file);
  expect(names).toEqual(["a.csv", "a.csv"]);
});

test("a long list is whole at once after its first rows, and a change draws only its own block again", async () => {
  const drawn = vi.fn<(number: number) => void>();
  const render = (number: number) => {
    drawn(number);
    return <Row key={number} title={`صف ${number}`} />;
  };
  const numbers = Array.from({ length: 120 }, (_, index) => index + 1);
  draw(<LongList items={numbers} render={render} />);
  const blocks = () => [...document.querySelectorAll("ul")].map(({ children }) => children.length);
  expect(blocks()).toEqual([expect.toSatisfy((first) => first >= 10 && first <= 15), 0, 0, 0, 0]);
  await expect.poll(blocks).toEqual([25, 25, 25, 25, 20]);
  expect(document.body.textContent).toContain("صف 120");
  drawn.mockClear();
  draw(<LongList items={[...numbers.slice(0, 119), 999]} render={render} />);
  expect(drawn.mock.calls.map(([number]) => number)).toEqual([...numbers.slice(100, 119), 999]);
});

test.each(["rtl", "ltr"])(
  "a long name keeps its beginning and takes two lines (%s)",
  async (dir) => {
    await loadStyles();
    const names = [
      "ف-0021 · شركة السلام المتحدة للمخابز والحلويات الشرقية والغربية",
      "Al Salam United Oriental Bakeries and Sweets Company Limited",
    ];
    draw(
      <ul dir={dir} style={{ inlineSize: 320 }}>
        {names.map((name) => (
          <Row key={name} title={<span data-nolang="1">{name}</span>} end="1,126,480.25" />
        ))}
      </ul>,
    );
    for (const title of document.querySelectorAll("b")) {
      const first = document.createRange();
      first.setStart(title.querySelector("span")!.firstChild!, 0);
      first.setEnd(title.querySelector("span")!.firstChild!, 1);
      const letter = first.getBoundingClientRect();
      const box = title.getBoundingClientRect();
      expect(letter.left).toBeGreaterThanOrEqual(box.left);
      expect(letter.right).toBeLessThanOrEqual(box.right);
      const lines = box.height / Number.parseFloat(getComputedStyle(title).lineHeight);
      expect(lines).toBeCloseTo(2, 1);
    }
  },
);

test("a list that is printed in the moment it opens has all its rows", () => {
  const numbers = Array.from({ length: 120 }, (_, index) => index + 1);
  draw(<LongList items={numbers} render={(number) => <Row key={number} title={number} />} />);
  expect(document.querySelectorAll("li").length).toBeLessThan(120);
  dispatchEvent(new Event("beforeprint"));
  expect(document.querySelectorAll("li").length).toBe(120);
});

test("a row of a table opens wherever it is pressed, except on its own buttons", async () => {
  await loadStyles();
  const opened = vi.fn<() => void>();
  const edited = vi.fn<() => void>();
  const edit = <PlainButton onClick={edited}>تعديل</PlainButton>;
  draw(
    <Table
      label="كشف"
      columns={[{ title: "البيان" }, { title: "مدين", num: true }, { title: "" }]}
      rows={[{ key: "1", cells: ["فاتورة 1", "1,250", edit], onOpen: opened }]}
    />,
  );
  await button("تعديل").click();
  expect([opened, edited].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  const { x, y } = page.getByText("1,250").element().getBoundingClientRect();
  (document.elementFromPoint(x + 2, y + 2) as HTMLElement).click();
  expect(opened).toHaveBeenCalledTimes(1);
});

test("a field is named by its label alone, or by its own name, and described by its error", () => {
  draw(
    <TextField label="الموبايل" value="0100" onChange={() => {}} error="الرقم ناقص" unit="+20" />,
  );
  const field = page.getByRole("textbox", { name: "الموبايل", exact: true });
  expect(field).toHaveAccessibleDescription("الرقم ناقص");
  expect(field).toBeInvalid();
  draw(<TextField label="الساعة" aria-label="ساعة الميعاد" value="" onChange={() => {}} />);
  expect(page.getByRole("textbox")).toHaveAccessibleName("ساعة الميعاد");
});
