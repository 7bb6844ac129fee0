import { type ReactNode, useState } from "react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import {
  cashBox,
  documentRecord,
  entry,
  importRow,
  item,
  party,
  stockMove,
} from "../../test/builders.ts";
import { all, buttonOf, fillForm } from "../../test/fillForm.ts";
import type { Tell } from "../core/messages.ts";
import type { Answer } from "../core/records/change.ts";
import type { Due } from "../core/records/due.ts";
import { emptyExportInvoices } from "../core/records/exportInvoice.ts";
import { emptyMarketingData } from "../core/records/marketing.ts";
import type { Cheque, WeighTicket } from "../core/records/money.ts";
import { defaultCollectionSettings, defaultSettings } from "../core/records/settings.ts";
import type { Employee, HrData } from "../core/records/staff.ts";
import type { Assignment } from "../core/records/trade.ts";
import { CaptureReview } from "../import/capture/CaptureReview.tsx";
import { StatementReview } from "../import/statement/StatementReview.tsx";
import { ConsignmentScreen } from "../inventory/consignment/ConsignmentScreen.tsx";
import { StockTakePanel } from "../inventory/counting/StockTakePanel.tsx";
import { AddItemForm } from "../inventory/items/AddItemForm.tsx";
import { ItemEditor } from "../inventory/items/ItemEditor.tsx";
import { LowLevelForm } from "../inventory/items/LowLevelForm.tsx";
import { PriceAndBarcode } from "../inventory/items/PriceAndBarcode.tsx";
import { LostSalesScreen } from "../inventory/lostSales/LostSalesScreen.tsx";
import { BatchTransferForm } from "../inventory/moves/BatchTransferForm.tsx";
import { ManualMoveForm } from "../inventory/moves/ManualMoveForm.tsx";
import { MoveEditor } from "../inventory/moves/MoveEditor.tsx";
import { QuickTransferForm } from "../inventory/moves/QuickTransferForm.tsx";
import { StockTransferForm } from "../inventory/moves/StockTransferForm.tsx";
import { OrdersBoard } from "../inventory/orders/OrdersBoard.tsx";
import { PriceListsScreen } from "../inventory/priceLists/PriceListsScreen.tsx";
import { ProductionScreen } from "../inventory/production/ProductionScreen.tsx";
import { WarehousesPanel } from "../inventory/warehouses/WarehousesPanel.tsx";
import { draw } from "../kit/testPage.tsx";
import { ChequePanel } from "../money/cheques/ChequePanel.tsx";
import { NewCheque } from "../money/cheques/NewCheque.tsx";
import { DocumentsScreen } from "../money/documents/DocumentsScreen.tsx";
import { ExpenseForm } from "../money/expenses/ExpenseForm.tsx";
import { RatesScreen } from "../money/rates/RatesScreen.tsx";
import { CashEntryForm } from "../money/treasury/CashEntryForm.tsx";
import { CashTransferForm } from "../money/treasury/CashTransferForm.tsx";
import { FirstBoxForm } from "../money/treasury/FirstBoxForm.tsx";
import { NewBoxForm } from "../money/treasury/NewBoxForm.tsx";
import { OpeningBalanceForm } from "../money/treasury/OpeningBalanceForm.tsx";
import { QuickBatch } from "../money/treasury/QuickBatch.tsx";
import { QuickEntry } from "../money/treasury/QuickEntry.tsx";
import { WeighbridgeScreen } from "../money/weighbridge/WeighbridgeScreen.tsx";
import { ReminderCard } from "../parties/collection/ReminderCard.tsx";
import { TemplateEditor } from "../parties/collection/TemplateEditor.tsx";
import { PartyDetailsEditor } from "../parties/details/PartyDetailsEditor.tsx";
import { PartiesByVolume } from "../parties/directory/PartiesByVolume.tsx";
import { PartyCard } from "../parties/directory/PartyCard.tsx";
import { newWorldTab, WorldDirectory } from "../parties/directory/WorldDirectory.tsx";
import { DuePanel } from "../parties/dues/DuePanel.tsx";
import { NewDue } from "../parties/dues/NewDue.tsx";
import { DeleteAccount } from "../parties/ledger/DeleteAccount.tsx";
import { EntryEditor } from "../parties/ledger/EntryEditor.tsx";
import { LedgerEntryForm } from "../parties/ledger/LedgerEntryForm.tsx";
import { NewPartyForm } from "../parties/list/NewPartyForm.tsx";
import { TrustListsScreen } from "../parties/trust/TrustListsScreen.tsx";
import { CompanyCard } from "../settings/cards/CompanyCard.tsx";
import { CurrenciesCard } from "../settings/cards/CurrenciesCard.tsx";
import { GeneralOptionsCard } from "../settings/cards/GeneralOptionsCard.tsx";
import { ProductCardsScreen } from "../studio/cards/ProductCardsScreen.tsx";
import { PackageDesignScreen } from "../studio/designs/PackageDesignScreen.tsx";
import { LogoDesigner } from "../studio/logos/LogoDesigner.tsx";
import { RepSales } from "../studio/marketing/RepSales.tsx";
import { SalesReps } from "../studio/marketing/SalesReps.tsx";
import { TeamChat } from "../team/chat/TeamChat.tsx";
import { NotesPanel } from "../team/notes/NotesPanel.tsx";
import { allDepartments, payrollEntries } from "../team/payroll/payroll.ts";
import { PaySalaries } from "../team/payroll/PaySalaries.tsx";
import { WorksheetScreen } from "../team/sheet/WorksheetScreen.tsx";
import { NewEmployee } from "../team/staff/NewEmployee.tsx";
import { Requests } from "../team/staff/Requests.tsx";
import { newWork, type StaffWork } from "../team/staff/staffWork.ts";
import { AssignmentView } from "../trade/assignments/AssignmentView.tsx";
import { NewAssignmentForm } from "../trade/assignments/NewAssignmentForm.tsx";
import { CapitalPlanner } from "../trade/capitalPlans/CapitalPlanner.tsx";
import { CostListEditor } from "../trade/CostListEditor.tsx";
import { DealLines } from "../trade/deals/DealLines.tsx";
import { NewDealForm } from "../trade/deals/NewDealForm.tsx";
import { normalizeDeal } from "../trade/deals/normalizeDeal.ts";
import { AddressFields } from "../trade/exportInvoice/AddressFields.tsx";
import { BankFields } from "../trade/exportInvoice/BankFields.tsx";
import { ExportInvoiceScreen } from "../trade/exportInvoice/ExportInvoiceScreen.tsx";
import { ProjectExpense } from "../trade/projects/ProjectExpense.tsx";
import { ProjectItems } from "../trade/projects/ProjectItems.tsx";
import { ProjectsScreen } from "../trade/projects/ProjectsScreen.tsx";
import { ProjectTasks } from "../trade/projects/ProjectTasks.tsx";
import { ShipmentsScreen } from "../trade/shipments/ShipmentsScreen.tsx";
import { SuppliersOfItem } from "../trade/sourcing/SuppliersOfItem.tsx";
import { Drivers, Vehicles } from "../trade/transport/Fleet.tsx";
import { Trips } from "../trade/transport/Trips.tsx";

// A device may be full, a restore may run, a big shop may still be read: then the shell refuses, and has said why. What
// was typed has to stand, and nobody may read that it was saved.

const reason = "المساحة مليانة";
const refuse = vi.fn<() => boolean>(() => false);
/** For the few forms that show the sentence themselves. */
const refuseInWords = (): Answer => ({ ok: refuse(), reason }) as Answer;
const tell = vi.fn<Tell>();
/** Whatever a form does next: close itself, open the new record, go on to another screen. */
const goOn = vi.fn<() => void>();

const boxes = [cashBox({ id: "k-1" }), cashBox({ id: "k-2", cur: "USD" })];
const whs = [
  { id: "main", name: "المخزن" },
  { id: "w-2", name: "فرع" },
];
const sugar = item({ sp: 9, min: 2, m: [stockMove({ qi: 50 })] });
const inv = [sugar];
const ahmed = party();
const parties = [ahmed];
const ofItem = { item: sugar, items: inv, whs, onChange: refuse, onMsg: tell };
const scan = { isScanning: false, onScan: goOn };
const ai = { gem: { k: "", m: "" }, ok: false, setOk: goOn };
const due: Due = {
  id: "d-1",
  party: "c-1",
  dir: "in",
  amt: 50,
  cur: "EGP",
  due: "5/3/2026",
  note: "",
  st: "p",
  ts: 0,
};
const cheque: Cheque = {
  id: "q-1",
  no: "7",
  dir: "in",
  party: "c-1",
  bank: "",
  amt: 50,
  cur: "EGP",
  due: "5/3/2026",
  st: "p",
  note: "",
  d: "1/3",
};
const ticket: WeighTicket = {
  id: "wt-1",
  no: "1",
  d: "5/3/2026",
  tm: "10:00",
  st: "open",
  veh: "ن",
  drv: "",
  pid: "c-1",
  pn: "أحمد",
  cur: "EGP",
  dir: "in",
  item: "سكر",
  w1: 9,
  unit: "kg",
  price: 1,
  note: "",
};
const project = {
  id: "pj-1",
  name: "محل",
  cur: "EGP",
  budget: 9,
  d: "5/3/2026",
  items: [{ id: "pi-1", n: "دهان", b: 5, l: [] }],
};
const assignment: Assignment = {
  id: "as-1",
  no: "1",
  d: "5/3/2026",
  st: "new",
  kind: "factory",
  name: "ورشة",
  desc: "",
  val: 50,
  cur: "EGP",
  pays: [],
};
const deal = normalizeDeal({ id: "p-1", lines: [] } as never);
const ofInvoice = { store: emptyExportInvoices, onChange: refuse, onMsg: tell };
const rep = { id: "mr-1", name: "منى", ph: "", mode: "pct", rate: 5 } as const;
const ofReps = { data: { ...emptyMarketingData, reps: [rep] }, setData: refuse, showBriefly: tell };
const ofTransport = { data: {}, unit: "ج", onChange: refuse, onMsg: tell };
const ofSettings = { st: defaultSettings, onSave: refuse, onMsg: tell };
const paper = {
  rtype: "invoice",
  pay: "",
  name: "",
  cur: "EGP",
  items: [],
  tot: "",
  notes: "",
  no: "",
  d: "",
  raw: "",
  nums: [],
};
const chat = { syncOn: false, syncAt: "", syncOkTs: 0, onSync: goOn };

/** For forms whose texts their screen holds. */
function Held<Value>({ first, children }: HeldProps<Value>) {
  const [value, set] = useState(first);
  return children(value, set);
}
interface HeldProps<Value> {
  first: Value;
  children: (value: Value, set: (value: Value) => void) => ReactNode;
}

const hr: HrData = {
  emps: [{ id: "em-1", name: "منى", cur: "EGP", salary: 50 } as Employee],
  att: {},
};
const march = { ym: "2026-03", dept: allDepartments };

const staffTab = (Tab: typeof Requests) => (
  <Held<StaffWork> first={newWork}>
    {(work, set) => (
      <Tab
        hr={hr}
        setHr={refuse}
        onMsg={tell}
        work={work}
        setWork={(fields) => set({ ...work, ...fields })}
      />
    )}
  </Held>
);

type Row = [buttons: string, form: ReactNode];
/** A form and the buttons on the way; the last one stores. */
const row = (...row: Row) => row;

const stock = [
  row(
    "إضافة الصنف",
    <AddItemForm {...ofItem} {...scan} onOpen={goOn} sectionId="" onSection={goOn} />,
  ),
  row("حفظ تعديل الصنف", <ItemEditor {...ofItem} />),
  row("حفظ السعر والباركود", <PriceAndBarcode {...ofItem} {...scan} />),
  row("حفظ حد التنبيه", <LowLevelForm {...ofItem} />),
  row("إضافة الحركة", <ManualMoveForm {...ofItem} />),
  row(
    "حفظ التعديل",
    <MoveEditor {...ofItem} itemId="i-1" move={stockMove({ qi: 5 })} onClose={goOn} />,
  ),
  row("نقل", <QuickTransferForm {...ofItem} from="main" onClose={goOn} />),
  row("نقل", <StockTransferForm {...ofItem} onWhs={refuse} />),
  row("إرسال في الطريق", <StockTransferForm {...ofItem} onWhs={refuse} />),
  row("+ سكر, نقل 1 صنف", <BatchTransferForm {...ofItem} onClose={goOn} />),
  row("+ مخزن جديد, إضافة المخزن", warehouses()),
  row("الفروع, إضافة الفرع", warehouses()),
  row("طلب جديد, سجّل الطلب", <OrdersBoard rows={[]} onChange={refuse} parties={parties} />),
  row(
    "بضاعة أمانة, سجّل",
    <ConsignmentScreen rows={[]} onChange={refuse} parties={parties} inv={inv} />,
  ),
  row("سجّل", <LostSalesScreen rows={[]} onChange={refuse} inv={inv} />),
  row(
    "قائمة أسعار جديدة, أضف القائمة",
    <PriceListsScreen pl={{ lists: [], px: {} }} onChange={refuse} inv={inv} />,
  ),
  row(
    "+ أمر تصنيع جديد",
    <ProductionScreen rows={[]} onChange={refuse} inv={inv} onExecute={refuse} onUndo={refuse} />,
  ),
  row("تسجيل 1 فرق", <StockTakePanel items={inv} whs={whs} onCount={refuse} onMsg={tell} />),
];

function warehouses() {
  const branches = { brs: [], onBrs: refuse, cashBoxes: [], onCashBr: goOn };
  return <WarehousesPanel {...ofItem} onWhs={refuse} onOpen={goOn} branches={branches} />;
}

const money = [
  row("إضافة الحركة", <CashEntryForm box={boxes[0]!} onChange={refuse} onMsg={tell} />),
  row("تنفيذ التحويل", <CashTransferForm boxes={boxes} rates={null} onChange={refuse} />),
  row("تسجيل رصيد افتتاحي", <OpeningBalanceForm boxes={boxes} onChange={refuse} />),
  row("إنشاء الحساب", <NewBoxForm isFirst onChange={refuse} onCreated={goOn} />),
  row("إنشاء الحساب", <FirstBoxForm onNew={refuse} />),
  row(
    "+ أضف, ترحيل الكل (1)",
    <QuickBatch
      isOpen
      box={boxes[0]!}
      draft={{ d: "5/3", k: "in", t: "ن", a: 5, c: "" } as never}
      texts={{ text: "ن", amount: "5" }}
      onTexts={() => {}}
      onChange={refuse}
      onMsg={tell}
    />,
  ),
  row("+ أضف", <QuickEntry onAdd={refuse} />),
  row("سجّل المصروف", <ExpenseForm boxes={boxes} onChange={refuse} />),
  row("تسجيل الشيك", <NewCheque parties={parties} onChange={refuse} onMsg={tell} />),
  row("تم التحصيل", chequePanel()),
  row("شيك مرتجع", chequePanel()),
  row("حفظ السعر", <RatesScreen rates={[]} codes={["SAR"]} onAdd={refuse} />),
  row("حفظ الوزنة الأولى", weighbridge([])),
  row("تسجيل الوزنة الثانية", weighbridge([ticket])),
  row("تصحيح الأوزان, حفظ التصحيح", weighbridge([{ ...ticket, st: "done", w2: 4, net: 5 }])),
  row("حفظ السند", documents("rcpt")),
];

function chequePanel() {
  const books = { cheques: [cheque], parties, boxes };
  const ofCheque = { cheque, name: "أحمد", onToggle: goOn, isOpen: true, day: 0 };
  return <ChequePanel {...books} {...ofCheque} onChange={refuse} onClear={refuse} onMsg={tell} />;
}
function weighbridge(tickets: WeighTicket[]) {
  const events = { onNew: refuse, onSecond: refuse, onFix: refuse, onCancel: refuse };
  return <WeighbridgeScreen {...{ tickets, parties }} items={inv} {...events} />;
}
function documents(mode: "rcpt") {
  const books = { docs: [documentRecord()], parties, cash: boxes, inv, whs, vatRate: 0 };
  const events = { setMode: goOn, onSave: refuse, onDelete: refuse };
  return <DocumentsScreen {...books} mode={mode} {...events} />;
}

const people = [
  row("إضافة العميل", <NewPartyForm isCustomer isFirst onAdd={refuse} />),
  row("حفظ", <PartyDetailsEditor party={ahmed} onSave={refuse} onClose={goOn} />),
  row("حذف هذا العميل, تأكيد الحذف", <DeleteAccount party={ahmed} onDelete={refuse} />),
  row(
    "إضافة الحركة",
    <LedgerEntryForm
      {...{ partyId: "c-1", cur: "EGP", supplier: false, phone: "" }}
      boxes={boxes}
      items={inv}
      onAdd={refuse}
    />,
  ),
  row(
    "حفظ التعديل",
    <EntryEditor entry={entry({ db: 5 })} items={inv} onSave={refuse} onClose={goOn} />,
  ),
  row(
    "+ موعد جديد, إضافة الموعد",
    <NewDue parties={parties} setDues={refuse} setPhone={refuse} isQuiet={false} />,
  ),
  row("حفظ", duePanel()),
  row("تم التحصيل, تأكيد التحصيل", duePanel()),
  // The search is typed in too.
  row(
    "سجل السوابق, إضافة للسجل",
    <TrustListsScreen parties={[party({ name: "SAR" })]} update={refuse} onOpen={goOn} />,
  ),
  row(
    "حفظ الرقم",
    <PartyCard isEditing party={ahmed} onEdit={goOn} update={refuse} onMsg={tell} onOpen={goOn} />,
  ),
  row("أحمد, حفظ", <PartiesByVolume found={parties} update={refuse} onOpen={goOn} />),
  row(
    "+ إضافة مورد / جهة, حفظ",
    <Held key="" first={newWorldTab}>
      {(tab, onTab) => <WorldDirectory entries={[]} setDir={refuse} ai={ai} {...{ tab, onTab }} />}
    </Held>,
  ),
  row("حفظ النص", <TemplateEditor ct={defaultCollectionSettings} onCt={refuse} />),
  row(
    "تم التحصيل",
    <ReminderCard
      c={ahmed}
      i={{ d: new Date(2026, 2, 5), late: 1, b: 50, src: "o" } as never}
      ct={defaultCollectionSettings}
      onCt={refuse}
      co=""
      onSent={goOn}
    />,
  ),
];

function duePanel() {
  const ofDue = { due, parties, party: ahmed, name: "أحمد", days: 0, isOpen: true, ai };
  return <DuePanel {...ofDue} onToggle={goOn} setDues={refuse} onCollect={refuse} />;
}

const trade = [
  row("+ شحنة جديدة", <ExportInvoiceScreen {...ofInvoice} parties={[]} ships={[]} deals={[]} />),
  row(
    "إنشاء الصفقة",
    <NewDealForm
      {...{ ships: [], customers: parties, suppliers: [], count: 0 }}
      onChange={refuse}
      onCreated={goOn}
    />,
  ),
  row("إضافة البند", <DealLines deal={deal} onLines={refuse} />),
  row("إضافة تكلفة", <CostListEditor costs={[]} defCur="EGP" onAdd={refuse} onDel={goOn} />),
  row("إنشاء الشحنة", <ShipmentsScreen ships={[]} deals={[]} rate={null} onChange={refuse} />),
  row(
    "حفظ كقالب",
    <AddressFields label="" value={{ n: "ن", a: "" }} onValue={goOn} {...ofInvoice} />,
  ),
  row(
    "حفظ كقالب بنكي",
    <BankFields
      bank={{ no: "5", iban: "", bk: "", an: "" } as never}
      onBank={goOn}
      {...ofInvoice}
    />,
  ),
  row("حفظ التكليف", <NewAssignmentForm parties={parties} onNew={refuse} />),
  row("تسجيل الدفعة", assignmentView()),
  row("حفظ القيمة الجديدة", assignmentView()),
  row("حذف التكليف, أيوه احذف", assignmentView()),
  row(
    "إنشاء المشروع",
    <ProjectsScreen prjs={[]} setPrjs={refuse} cash={boxes} parties={[]} onSpend={refuse} />,
  ),
  row(
    "إضافة البند",
    <ProjectItems
      project={project}
      lines={{ cash: boxes, parties }}
      onProject={refuse}
      onItem={refuse}
      allocation=""
    />,
  ),
  row("إضافة المهمة", <ProjectTasks project={project} onProject={refuse} />),
  row("تسجيل المصروف", <ProjectExpense project={project} boxes={boxes} onSpend={refuse} />),
  row("وزّع تلقائياً, حفظ الخطة", <CapitalPlanner ai={ai} plans={[]} setPlans={refuse} />),
  row(
    "+ ضيف مورد محلي للصنف ده, حفظ",
    <SuppliersOfItem item={sugar} parties={[]} docs={[]} dir={[]} setDir={refuse} onClose={goOn} />,
  ),
  row("إضافة عربية", <Vehicles {...ofTransport} />),
  row("إضافة سواق", <Drivers {...ofTransport} />),
  row("رحلة جديدة, إضافة الرحلة", <Trips {...ofTransport} />),
];

function assignmentView() {
  const events = { onDelPay: refuse, onStatus: refuse, onEditVal: refuse, onDel: refuse };
  const shown = { assignment, party: undefined, boxes, onClose: goOn };
  return <AssignmentView {...shown} {...events} onPay={refuseInWords} />;
}

const papers = [
  row(
    "إنشاء حساب جديد",
    <StatementReview
      reading={{ rows: [importRow({ db: 5 })], name: "", currency: "", notes: [], sheets: [] }}
      sheet={0}
      onSheet={goOn}
      parties={[]}
      business=""
      account={{ name: "منى", id: "new", isChosen: false, cur: "EGP", sup: false, skip: false }}
      onAccount={() => {}}
      onConfirm={refuseInWords}
    />,
  ),
  row(
    "تسجيل في الحساب",
    <CaptureReview
      paper={paper}
      reasons={[]}
      photo=""
      kind="inv"
      onKind={() => {}}
      parties={[]}
      inv={inv}
      onPost={refuseInWords}
      onCancel={goOn}
    />,
  ),
];

const office = [
  row("حفظ نسبة الضريبة", <GeneralOptionsCard {...ofSettings} />),
  row("حفظ", <GeneralOptionsCard {...ofSettings} />),
  row("إضافة عملة", <CurrenciesCard {...ofSettings} currencies={{}} used={[]} />),
  row("حفظ بيانات الشركة", <CompanyCard company={defaultSettings.co} onSave={refuse} />),
  row("إضافة مندوب", <SalesReps {...ofReps} />),
  row("حفظ العملية", <RepSales {...ofReps} />),
  row("حفظ الدفع", <RepSales {...ofReps} />),
  row("+ كارتة جديدة", <ProductCardsScreen rows={[]} setRows={refuse} inv={inv} onMsg={tell} />),
  row(
    "تصميم فاضي",
    <PackageDesignScreen
      {...{ rows: [], cards: [], logos: [], inv }}
      setRows={refuse}
      onMsg={tell}
    />,
  ),
  row("+ لوجو جديد", <LogoDesigner rows={[]} setRows={refuse} onMsg={tell} />),
  row(
    "إرسال",
    <TeamChat
      msgs={[]}
      setMsgs={refuse}
      {...chat}
      me={{ id: "u-1", n: "منى", admin: true }}
      named
      setName={goOn}
    />,
  ),
  row("+ ملاحظة جديدة, حفظ", <NotesPanel notes={[]} setNotes={refuse} />),
  row("أضف الموظف", staffTab(NewEmployee)),
  row("طلب جديد, سجّل الطلب", staffTab(Requests)),
  row(
    "سجّل 1 مرتب, أيوه سجّل",
    <PaySalaries
      entries={payrollEntries(hr, [], [], march)}
      question={march}
      boxes={boxes}
      boxId=""
      onBox={goOn}
      onPay={refuse}
      onMsg={tell}
    />,
  ),
  row(
    "ملف جديد, ملف فاضي",
    <WorksheetScreen books={[]} onChange={refuse} gem={ai.gem} onMsg={tell} />,
  ),
];

/** All that the page shows, texts in fields too, but for the refusal that a form may show itself. */
const shown = () => [
  document.body.textContent.replace(/(مشكلة)?المساحة مليانة/, ""),
  ...all<HTMLInputElement>("input, select, textarea").map(({ value, checked }) => [value, checked]),
];

/** Until React has drawn what a press brought, also the lists that follow a search a moment later. */
const drawn = async () => {
  await new Promise((resolve) => setTimeout(resolve));
  await new Promise((resolve) => requestIdleCallback(resolve));
};

beforeEach(() => void vi.stubGlobal("confirm", () => true));
afterEach(() => void vi.clearAllMocks());

test.each([...stock, ...money, ...people, ...trade, ...papers, ...office])(
  "«%s» keeps all when it is refused, and tells no success",
  async (buttons, form) => {
    draw(form);
    const labels = buttons.split(", ");
    let [before, after]: unknown[][] = [];
    for (const label of labels) {
      // Where a PIN may be asked for first, what a press brought is drawn later than its answer.
      const find = async () => {
        fillForm();
        await drawn();
        return buttonOf(label);
      };
      await expect.poll(find).toBeEnabled();
      const button = buttonOf(label);
      // Some ask first whether it is meant.
      for (let press = 0; press < 2 && button.isConnected; press++) {
        before = shown();
        for (const heard of [refuse, goOn, tell]) heard.mockClear();
        button.click();
        await drawn();
        after = shown();
        if (label !== labels.at(-1) || refuse.mock.calls.length > 0) break;
      }
    }
    expect(refuse).toHaveBeenCalled();
    expect(after).toEqual(before);
    expect(goOn).not.toHaveBeenCalled();
    for (const [told] of tell.mock.calls) expect(told).not.toMatchObject({ tone: "done" });
  },
);
