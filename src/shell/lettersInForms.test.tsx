import type { ReactNode } from "react";
import { expect, test } from "vitest";

import { cashBox, entry, item, party, stockMove } from "../../test/builders.ts";
import { all, buttonOf, fillForm, type } from "../../test/fillForm.ts";
import { defaultDailyTools } from "../core/records/dailyTools.ts";
import type { Project } from "../core/records/settings.ts";
import { AddItemForm } from "../inventory/items/AddItemForm.tsx";
import { ItemEditor } from "../inventory/items/ItemEditor.tsx";
import { LowLevelForm } from "../inventory/items/LowLevelForm.tsx";
import { PriceAndBarcode } from "../inventory/items/PriceAndBarcode.tsx";
import { ManualMoveForm } from "../inventory/moves/ManualMoveForm.tsx";
import { MoveEditor } from "../inventory/moves/MoveEditor.tsx";
import { QuickTransferForm } from "../inventory/moves/QuickTransferForm.tsx";
import { StockTransferForm } from "../inventory/moves/StockTransferForm.tsx";
import { draw } from "../kit/testPage.tsx";
import { NewCheque } from "../money/cheques/NewCheque.tsx";
import { ExpenseForm } from "../money/expenses/ExpenseForm.tsx";
import { RatesScreen } from "../money/rates/RatesScreen.tsx";
import { CashEntryForm } from "../money/treasury/CashEntryForm.tsx";
import { CashTransferForm } from "../money/treasury/CashTransferForm.tsx";
import { FirstBoxForm } from "../money/treasury/FirstBoxForm.tsx";
import { NewBoxForm } from "../money/treasury/NewBoxForm.tsx";
import { OpeningBalanceForm } from "../money/treasury/OpeningBalanceForm.tsx";
import { EntryEditor } from "../parties/ledger/EntryEditor.tsx";
import { LedgerEntryForm } from "../parties/ledger/LedgerEntryForm.tsx";
import { IncidentHistory } from "../parties/trust/IncidentHistory.tsx";
import { emptyIncidentForm } from "../parties/trust/trust.ts";
import { ChecklistTab } from "../team/dailyTools/ChecklistTab.tsx";
import { PriceWatchTab } from "../team/dailyTools/PriceWatchTab.tsx";
import type { ToolProps } from "../team/dailyTools/toolProps.ts";
import { NewAssignmentForm } from "../trade/assignments/NewAssignmentForm.tsx";
import { CostListEditor } from "../trade/CostListEditor.tsx";
import { dealOfForm, emptyDealForm } from "../trade/deals/dealForm.ts";
import { DealLines } from "../trade/deals/DealLines.tsx";
import { ProjectExpense } from "../trade/projects/ProjectExpense.tsx";

// "1O0" reads as 1 and "12,5" as 125: a form that warns and saves all the same writes another sum than was meant.

const nothing = () => {};
const stored = () => true;
const boxes = [cashBox({ id: "k-1" }), cashBox({ id: "k-2", cur: "USD" })];
const sugar = item({ sp: 9, min: 2, m: [stockMove({ qi: 50 })] });
const whs = [
  { id: "main", name: "المخزن" },
  { id: "w-2", name: "فرع" },
];
const ofItem = { item: sugar, items: [sugar], whs, onChange: stored, onMsg: nothing };
const scan = { isScanning: false, onScan: nothing };
const party1 = { partyId: "c-1", cur: "EGP", supplier: false, phone: "" };
const incident = { ...emptyIncidentForm, amount: "5" };

const deal = dealOfForm(emptyDealForm(), "p-1", 0);
const project: Project = {
  id: "pj-1",
  name: "عمارة",
  cur: "EGP",
  budget: 1000,
  d: "",
  items: [{ id: "pi-1", n: "كهرباء", b: 0, l: [] }],
};

const tool: ToolProps = {
  tools: defaultDailyTools,
  change: nothing,
  today: "2026-03-05",
  setError: nothing,
  setStatus: nothing,
  busy: "",
  ask: async () => "",
  canAsk: false,
  aiNotice: null,
};

test.each<[button: string, form: ReactNode]>([
  ["حفظ السعر", <RatesScreen key="" rates={[]} codes={["SAR"]} onAdd={stored} />],
  ["تنفيذ التحويل", <CashTransferForm key="" boxes={boxes} rates={null} onChange={stored} />],
  ["إضافة الحركة", <CashEntryForm key="" box={boxes[0]!} onChange={stored} onMsg={nothing} />],
  ["تسجيل رصيد افتتاحي", <OpeningBalanceForm key="" boxes={boxes} onChange={stored} />],
  ["إنشاء الحساب", <NewBoxForm isFirst key="" onChange={stored} onCreated={nothing} />],
  ["إنشاء الحساب", <FirstBoxForm key="" onNew={stored} />],
  [
    "إضافة الحركة",
    <LedgerEntryForm key="" {...party1} boxes={boxes} items={[sugar]} onAdd={stored} />,
  ],
  [
    "حفظ التعديل",
    <EntryEditor key="" entry={entry()} items={[sugar]} onSave={stored} onClose={nothing} />,
  ],
  ["إضافة الحركة", <ManualMoveForm key="" {...ofItem} />],
  [
    "حفظ التعديل",
    <MoveEditor
      key=""
      itemId="i-1"
      move={stockMove({ qi: 5 })}
      onChange={stored}
      onClose={nothing}
    />,
  ],
  ["نقل", <QuickTransferForm key="" {...ofItem} from="main" onClose={nothing} />],
  ["نقل", <StockTransferForm key="" {...ofItem} onWhs={stored} />],
  ["حفظ حد التنبيه", <LowLevelForm key="" {...ofItem} />],
  ["حفظ تعديل الصنف", <ItemEditor key="" {...ofItem} />],
  ["حفظ السعر والباركود", <PriceAndBarcode key="" {...ofItem} {...scan} />],
  [
    "إضافة الصنف",
    <AddItemForm key="" {...ofItem} {...scan} onOpen={nothing} sectionId="" onSection={nothing} />,
  ],
  ["سجّل المصروف", <ExpenseForm key="" boxes={boxes} onChange={stored} />],
  ["تسجيل الشيك", <NewCheque key="" parties={[party()]} onChange={stored} onMsg={nothing} />],
  ["إضافة البند", <DealLines key="" deal={deal} onLines={stored} />],
  ["إضافة تكلفة", <CostListEditor key="" costs={[]} defCur="EGP" onAdd={stored} onDel={nothing} />],
  ["حفظ التكليف", <NewAssignmentForm key="" parties={[]} onNew={stored} />],
  ["تسجيل المصروف", <ProjectExpense key="" project={project} boxes={boxes} onSpend={stored} />],
  ["ضيف للمراقبة", <PriceWatchTab key="" {...tool} />],
  ["ضيف القايمة", <ChecklistTab key="" {...tool} group="ps" />],
])("«%s» stays shut while a number is unclear", (label, form) => {
  draw(form);
  const button = () => buttonOf(label);
  const numbers = () => all<HTMLInputElement>("input.is-num");
  fillForm();
  expect(button().disabled).toBe(false);

  const { length } = numbers();
  expect(length).toBeGreaterThan(0);
  for (let place = 0; place < length; place++) {
    for (const unclear of ["1O0", "12,5"]) {
      type(numbers()[place]!, unclear);
      expect(button().disabled, `${unclear} as number ${place + 1}`).toBe(true);
    }
    type(numbers()[place]!, "5");
  }
});

test("an incident with an unclear amount is not added", () => {
  const history = (amount: string) => (
    <IncidentHistory
      party={party()}
      form={{ ...incident, amount }}
      onForm={nothing}
      onAdd={nothing}
      update={() => true}
    />
  );
  const button = () => document.querySelector<HTMLButtonElement>(".tx-actions button")!;
  draw(history("100"));
  expect(button().disabled).toBe(false);
  draw(history("1O0"));
  expect(button().disabled).toBe(true);
});
