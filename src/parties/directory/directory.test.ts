import { afterEach, expect, test } from "vitest";

import { entry, party } from "../../../test/builders.ts";
import { setSettingsCompany } from "../../core/forms/company.ts";
import type { DirectoryEntry } from "../../core/records/directory.ts";
import { defaultSettings } from "../../core/records/settings.ts";
import { partyStatement } from "./directoryPapers.ts";
import {
  avatarColour,
  byLetter,
  directoryLetter,
  orderedParties,
  volumeText,
} from "./partyDirectory.ts";
import { phoneFillText, planPhoneFill, withPlannedPhones } from "./phoneFill.ts";
import { emptyDirectoryForm, firstContactMessage, worldList } from "./worldDirectory.ts";

test.each([
  ["أحمد", "ا"],
  ["احمد", "ا"],
  [" adel", "A"],
  ["(شركة)", "#"],
  ["7 نجوم", "#"],
  ["", "#"],
])("%s stands under %s", (name, letter) => {
  expect(directoryLetter({ name })).toBe(letter);
});

test("a name keeps its colour", () => {
  // 97 × 31 + 98 = 3105, the fifth after 443 rounds of seven.
  expect(avatarColour("ab")).toBe("#b04a3a");
});

test("by name or by trade, ties as they are stored", () => {
  const sold = (id: string, name: string, db: number, cur = "EGP") =>
    party({ id, name, cur, e: db ? [entry({ db })] : [] });
  const parties = [
    sold("1", "ياسر", 0),
    sold("2", "بسمة", 70, "USD"),
    sold("3", "إيمان", 0),
    sold("4", "أمل", 90),
  ];
  const ids = (order: "vol" | "name") => orderedParties(parties, order, "").map(({ id }) => id);
  expect(ids("vol")).toEqual(["4", "2", "1", "3"]);
  expect(ids("name")).toEqual(["4", "3", "2", "1"]);
  expect(volumeText(orderedParties(parties, "vol", ""))).toBe("90 ج + 70 $");
  expect(byLetter(orderedParties(parties, "name", "")).map(({ letter }) => letter)).toEqual([
    "ا",
    "ب",
    "ي",
  ]);
});

const parties = [
  party({ id: "a", name: "ورشة الأمانة" }),
  party({ id: "b", name: "النور", ph: "010" }),
  party({ id: "c", name: "سامي" }),
  party({ id: "d", name: "سامى" }),
];

test.each([
  ["+20 (100) 123-4567", "+201001234567"],
  ["0100.123.4567", "01001234567"],
  ["1001234567", "01001234567"],
  ["1551234567", "01551234567"],
  ["22571234", "22571234"],
  ["20225712345", "20225712345"],
  ["966501234567", "966501234567"],
  ["96512345678", "96512345678"],
  ["9647701234567", "9647701234567"],
  ["86 138 0013 8000", "8613800138000"],
  ["1234567", undefined],
  ["01-05-2026", undefined],
  ["5.12.2026", undefined],
  ["2026-05-01", undefined],
  ["125000.75", undefined],
  ["1234567890123456789", undefined],
  ["29001011234567", undefined],
  ["10010023", undefined],
  ["100012345678", undefined],
  ["202612240001", undefined],
  ["6221234567890", undefined],
  ["8690504021234", undefined],
])("the cell %s is the phone %s", (cell, ph) => {
  const { rows } = planPhoneFill([{ rows: [["ورشه الامانه", cell]] }], parties);
  expect(rows[0]?.ph).toBe(ph);
});

test("the phone is told from other numbers, and the name from a longer address", () => {
  const row = [
    "10010023",
    "29001011234567",
    "971000123456",
    "ورشة الأمانة",
    "شارع النصر قدام المحطة",
    "0100 123 4567",
  ];
  expect(planPhoneFill([{ rows: [row] }], parties).rows).toMatchObject([
    { id: "a", ph: "01001234567" },
  ]);
});

test("only whole, single names without a number are filled, each from its first row", () => {
  const plan = planPhoneFill(
    [
      {
        rows: [
          ["الاسم", "التاريخ", "الرقم"],
          ["ورشة الأمانة", "01-05-2026", "01001234567"],
          ["ورشة الأمانة", "", "01007654321"],
          ["النور", "", "01001111111"],
          ["شركة النور", "", "01002222222"],
          ["10010023", "29001011234567", "ورشة الأمانة", "شارع النصر الطويل قدام المحطة", "010"],
        ],
      },
      { rows: [["سامي", "01003333333"], ["01004444444"]] },
    ],
    parties,
  );
  expect(plan).toEqual({
    rows: [{ id: "a", name: "ورشة الأمانة", ph: "01001234567" }],
    read: 5,
    numbered: 1,
    repeated: 1,
    unknown: 1,
  });
  expect(phoneFillText(plan).join("")).toBe(
    "اتقرا 5 صف فيه رقم. هيتضاف 1 رقم لحسابات مالهاش رقم، و1 حساب عنده رقم فعلا (مش هيتغير)، و1 اسم متكرر اتسابوا، و1 صف اسمه مش في الحسابات.",
  );
  const fill = withPlannedPhones(plan.rows);
  expect(fill(parties[0]!).ph).toBe("01001234567");
  expect(fill({ ...parties[0]!, ph: "011" }).ph).toBe("011");
  expect(fill(parties[2]!)).toBe(parties[2]);
});

test("the quick statement ends with the balance and its side", () => {
  const customer = party({ e: [entry({ d: "6/03", db: 50 }), entry({ cr: 80.5 })] });
  const [table, sums] = partyStatement(customer, new Date(2026, 2, 5)).blocks;
  expect(table).toMatchObject({
    rows: [
      ["1", "6/3/2025", "حركة", "50", "", "50"],
      ["2", "5/03", "حركة", "", "80.5", "-30.5"],
    ],
    foot: ["", "", "الرصيد النهائي", "", "", "-30.5"],
  });
  expect(sums).toMatchObject({ items: [["الرصيد النهائي", "30.5 ج له"]] });
  expect(partyStatement(party()).blocks[1]).toMatchObject({ items: [["الرصيد النهائي", "0 ج"]] });
});

const own = (name: string): DirectoryEntry => ({ ...emptyDirectoryForm, id: `dr-${name}`, name });

test("own contacts come first and hide the ready-made ones of their name", () => {
  expect(worldList([], "")).toHaveLength(26);
  expect(worldList([], "فرنسا").map(({ name }) => name)).toEqual([
    "Lactalis",
    "SIAL (باريس)",
    "Tereos",
  ]);
  const list = worldList([own("Tereos"), own("حسن")], "");
  expect(list).toHaveLength(27);
  expect(list.slice(0, 2).every(({ seed }) => !seed)).toBe(true);
  expect(list.filter(({ name }) => name === "Tereos")).toHaveLength(1);
});

afterEach(() => setSettingsCompany(defaultSettings.co));

test("the first message names the business", () => {
  expect(firstContactMessage("sell", "Tereos")).toBe(
    "Hello Tereos,\nWe are Al Korvane Import & Export (Egypt / Kuwait). We would like to offer you our products. Kindly let us know your requirements so we can send you a quotation.\nThank you.",
  );
  setSettingsCompany({ ...defaultSettings.co, name: "Nile Trade" });
  expect(firstContactMessage("buy", "ADM")).toContain("We are Nile Trade. We are interested");
});
