// Every control in every state, for whoever builds or changes one: npm run dev, then /controls.html.
import { type ReactNode, useState } from "react";
import { createRoot } from "react-dom/client";

import { AppLogo } from "../src/core/forms/AppLogo.tsx";
import { BalanceBadge } from "../src/core/forms/BalanceBadge.tsx";
import { DateField } from "../src/core/forms/DateField.tsx";
import { Glyph } from "../src/core/icons/Glyph.tsx";
import { iconPaths } from "../src/core/icons/iconPaths.ts";
import { NavIcon } from "../src/core/icons/NavIcon.tsx";
import type { AppearancePrefs } from "../src/core/records/appearance.ts";
import { formatMoney } from "../src/core/values/numbers.ts";
import { Callout } from "../src/kit/Callout.tsx";
import { Chips } from "../src/kit/Chips.tsx";
import { ChoiceRow } from "../src/kit/ChoiceRow.tsx";
import { CopyButton } from "../src/kit/CopyButton.tsx";
import { Dialog } from "../src/kit/Dialog.tsx";
import { Empty } from "../src/kit/Empty.tsx";
import { Figures } from "../src/kit/Figures.tsx";
import { FileButton } from "../src/kit/FileButton.tsx";
import { Group } from "../src/kit/Group.tsx";
import { Hero } from "../src/kit/Hero.tsx";
import { LongList } from "../src/kit/LongList.tsx";
import { NumberField } from "../src/kit/NumberField.tsx";
import type { Option } from "../src/kit/option.ts";
import { Page } from "../src/kit/Page.tsx";
import { PlainButton } from "../src/kit/PlainButton.tsx";
import { Progress } from "../src/kit/Progress.tsx";
import { Row } from "../src/kit/Row.tsx";
import { Rows } from "../src/kit/Rows.tsx";
import { Segments } from "../src/kit/Segments.tsx";
import { SelectField } from "../src/kit/SelectField.tsx";
import { Sum } from "../src/kit/Sum.tsx";
import { Switch } from "../src/kit/Switch.tsx";
import { Table } from "../src/kit/Table.tsx";
import { Tabs } from "../src/kit/Tabs.tsx";
import { Tag } from "../src/kit/Tag.tsx";
import { TextField } from "../src/kit/TextField.tsx";
import {
  applyAppearancePrefs,
  defaultAppearancePrefs,
} from "../src/settings/appearance/appearancePrefs.ts";
import { lookCatalogue, themePalettes } from "../src/settings/appearance/themeTables.ts";

// /controls.html?look=glow&dark=dark&dens=compact&theme=nile&english
const asked = new URLSearchParams(location.search);

function Sheet() {
  const [prefs, setPrefs] = useState({
    ...defaultAppearancePrefs,
    ...Object.fromEntries(asked),
  } as AppearancePrefs);
  const [english, setEnglish] = useState(asked.has("english"));
  applyAppearancePrefs(prefs);
  const set = (change: Partial<AppearancePrefs>) => setPrefs({ ...prefs, ...change });
  return (
    <Page english={english}>
      <main className="tx-main">
        <Group label="الشكل">
          <div className="tx-fields">
            <SelectField
              label="الشكل"
              value={prefs.look}
              onChange={(look) => set({ look })}
              options={lookCatalogue.map(({ id, title }) => ({ value: id, label: title }))}
            />
            <SelectField
              label="الألوان"
              value={prefs.theme}
              onChange={(theme) => set({ theme })}
              options={Object.entries(themePalettes).map(([value, { n }]) => ({ value, label: n }))}
            />
            <Segments
              label="الوضع"
              value={prefs.dark}
              onChange={(dark) => set({ dark })}
              options={[
                { value: "light", label: "فاتح" },
                { value: "dark", label: "داكن" },
                { value: "auto", label: "تلقائي" },
              ]}
            />
            <Segments
              label="الكثافة"
              value={prefs.dens}
              onChange={(dens) => set({ dens })}
              options={[
                { value: "normal", label: "عادي" },
                { value: "compact", label: "مضغوط" },
              ]}
            />
            <Switch label="English, left to right" checked={english} onChange={setEnglish} />
          </div>
        </Group>
        <div className="sheet">
          <Buttons />
          <Fields />
          <Choices />
          <Messages />
          <FigureGroup />
          <Lists />
          <States />
        </div>
        <Tables />
        <Group label="1,000 صف" heading="قايمة طويلة">
          <LongList items={manyNumbers} render={renderNumber} />
        </Group>
        <Icons />
      </main>
    </Page>
  );
}

const manyNumbers = Array.from({ length: 1000 }, (_, index) => index + 1);
const renderNumber = (number: number) => (
  <Row
    key={number}
    title={`صف رقم ${number}`}
    end={<Sum value={formatMoney(number * 12.5)} unit="ج" />}
  />
);

function Buttons() {
  return (
    <Group label="الأزرار" heading>
      <div className="tx-actions">
        <PlainButton>حفظ</PlainButton>
        <PlainButton variant="secondary">معاينة</PlainButton>
        <PlainButton variant="ghost">إلغاء</PlainButton>
        <PlainButton variant="danger">حذف</PlainButton>
      </div>
      <div className="tx-actions">
        <PlainButton disabled>إضافة</PlainButton>
        <PlainButton busy>لحظة…</PlainButton>
        <PlainButton variant="secondary" pill>
          <Glyph n="share" s={20} />
          إرسال
        </PlainButton>
      </div>
      <div className="tx-actions">
        <PlainButton variant="secondary" compact>
          تعديل
        </PlainButton>
        <PlainButton variant="secondary" compact selected>
          الحالي
        </PlainButton>
        <PlainButton variant="danger" compact>
          حذف
        </PlainButton>
        <PlainButton variant="secondary" compact unavailable>
          مش متاح
        </PlainButton>
      </div>
      <div className="tx-actions">
        <CopyButton text="نص منسوخ">نسخ</CopyButton>
        <FileButton accept="image/*" onFiles={([file]) => alert(file?.name)}>
          اختار صورة
        </FileButton>
      </div>
      <PlainButton wide>بيع 1,250 ج</PlainButton>
    </Group>
  );
}

function Fields() {
  const [name, setName] = useState("أحمد سمير");
  const [quantity, setQuantity] = useState("12.5");
  const [price, setPrice] = useState("1,250.75");
  const [phone, setPhone] = useState("0100 12");
  const [date, setDate] = useState("22/12/2026");
  const [oldDate, setOldDate] = useState("بكرة");
  const [currency, setCurrency] = useState("EGP");
  const [note, setNote] = useState("");
  return (
    <Group label="الحقول" heading>
      <TextField label="اسم العميل" value={name} onChange={setName} />
      <div className="tx-fields is-pair">
        <NumberField label="الكمية" value={quantity} onChange={setQuantity} />
        <NumberField label="السعر" value={price} onChange={setPrice} unit="ج" />
      </div>
      <NumberField
        label="رقم الموبايل"
        value={phone}
        onChange={setPhone}
        error={phone.length < 11 && "الرقم ناقص"}
        hint="للواتساب"
      />
      <DateField label="التاريخ" value={date} onChange={setDate} />
      <DateField label="تاريخ مش مفهوم" value={oldDate} onChange={setOldDate} />
      <div className="tx-fields is-pair">
        <SelectField
          label="العملة"
          value={currency}
          onChange={setCurrency}
          options={[
            { value: "EGP", label: "جنيه" },
            { value: "USD", label: "دولار $" },
          ]}
        />
        <TextField label="مقفول" value="للعرض بس" onChange={() => {}} disabled />
      </div>
      <TextField
        label="ملاحظات"
        value={note}
        onChange={setNote}
        rows={2}
        placeholder="اكتب أي حاجة"
        hint="اختياري"
      />
    </Group>
  );
}

const options = (...labels: string[]): Option[] => labels.map((label) => ({ value: label, label }));

function Choices() {
  const [tab, setTab] = useState("أسعار الصرف");
  const [kind, setKind] = useState("بيع بضاعة (صادر)");
  const [period, setPeriod] = useState("الشهر");
  const [category, setCategory] = useState("الكل");
  const [isOn, setIsOn] = useState(true);
  return (
    <Group label="الاختيارات" heading>
      <Tabs
        label="الأسعار"
        tabs={options("أسعار الصرف", "عملات ومعادن")}
        value={tab}
        onChange={setTab}
      />
      <ChoiceRow
        label="نوع الحركة"
        value={kind}
        onChange={setKind}
        options={options(
          "بيع بضاعة (صادر)",
          "شراء بضاعة (وارد)",
          "حوالة / دفعة منه",
          "مصروف / دفعة له",
        )}
      />
      <Segments
        label="الفترة"
        value={period}
        onChange={setPeriod}
        options={options("اليوم", "الأسبوع", "الشهر", "السنة")}
      />
      <Chips
        label="التصنيف"
        value={category}
        onChange={setCategory}
        options={options("الكل", "بقالة", "منظفات").map((option, index) => ({
          ...option,
          count: [12, 8, 2][index],
        }))}
      />
      <Switch label="المتاح بس" hint="اخفي الأصناف اللي خلصت" checked={isOn} onChange={setIsOn} />
    </Group>
  );
}

function Messages() {
  return (
    <Group label="الرسائل" heading>
      <Callout title="تنبيه">مساحة التخزين على هذا الجهاز امتلأت. انسخ نسخة احتياطية أولا.</Callout>
      <Callout
        title="منبه: 2 موعد مستحق أو متأخر"
        tone="bad"
        actions={
          <>
            <PlainButton compact>فتح دفتر المواعيد</PlainButton>
            <PlainButton compact variant="ghost">
              تجاهل
            </PlainButton>
          </>
        }
      >
        لينا <Sum value="3,200" unit="ج" /> (مخبز السلام)، متأخر 3 يوم
      </Callout>
      <Callout title="الصق المفتاح الجديد" tone="note">
        المفتاح مش بيدخل في النسخ الاحتياطي ولا المزامنة.
      </Callout>
      <Callout title="تم البيع" tone="good">
        فاتورة رقم 215 اتسجلت في خزينة المحل.
      </Callout>
    </Group>
  );
}

function FigureGroup() {
  return (
    <>
      <Hero
        label="صافي المركز"
        value="1,126,480.25"
        unit="ج"
        top={
          <>
            <b>أهلاً محمود</b>
            <small>الثلاثاء 22 ديسمبر</small>
          </>
        }
        parts={[
          { label: "لنا", value: "64,350", unit: "ج", share: 64_350 },
          { label: "الخزينة", value: "38,720", unit: "ج", share: 38_720 },
          { label: "علينا", value: "21,480", unit: "ج", share: 21_480 },
        ]}
      />
      <Group label="الأرصدة والأرقام" heading>
        <div className="tx-parts">
          {[3740, -350, 0].map((balance) => (
            <div key={balance}>
              <BalanceBadge v={balance} cur="EGP" />
            </div>
          ))}
        </div>
        <div>
          <Tag tone="in">محصّل</Tag> <Tag tone="wait">متأخر من 31 يوم</Tag>{" "}
          <Tag tone="out">متأخر أكتر من 60 يوم</Tag> <Tag tone="info">جديد</Tag> <Tag>✓ موثوق</Tag>
        </div>
        <Figures
          columns={2}
          items={[
            { label: "مبيعات الفترة", value: "126,480", unit: "ج" },
            { label: "أصناف تحت الحد الأدنى", value: 3, wait: true, onClick: () => {} },
          ]}
        />
      </Group>
    </>
  );
}

function Lists() {
  return (
    <Group label="القوايم" heading actions={<PlainButton compact>+ عميل</PlainButton>}>
      <Rows>
        <Row
          icon={<NavIcon n="home" />}
          title="شركة النور للتوريدات العمومية والمقاولات"
          small="آخر حركة 5/3"
          end={<Sum value="1,126,480.25" unit="ج" />}
          endSmall="عليه"
          onClick={() => {}}
        />
        <Row
          icon={<NavIcon n="supp" />}
          title="مخبز السلام"
          end={<Sum value="350" unit="ج" />}
          endSmall="له"
        />
        <Row title="صف من غير أيقونة" small="ولا مبلغ" />
      </Rows>
    </Group>
  );
}

function States() {
  const [asks, setAsks] = useState(asked.has("dialog"));
  const [reason, setReason] = useState("اتسجلت مرتين");
  return (
    <Group label="فاضي، وشغال، وسؤال" heading>
      <Empty icon={<NavIcon n="pos" />} title="السلة فاضية">
        <span>اضغط على أي صنف فوق عشان تضيفه.</span>
      </Empty>
      <Progress
        label={
          <>
            بنقرأ الملفات: <bdi className="tx-n">14 / 32</bdi>
          </>
        }
        value={14}
        max={32}
        onStop={() => {}}
      />
      <Progress label="بنجهز النسخة…" />
      <PlainButton variant="secondary" onClick={() => setAsks(true)}>
        فتح سؤال
      </PlainButton>
      {asks && (
        <Dialog
          title="سبب الحذف"
          onClose={() => setAsks(false)}
          actions={
            <>
              <PlainButton variant="danger" onClick={() => setAsks(false)}>
                حذف
              </PlainButton>
              <PlainButton variant="secondary" onClick={() => setAsks(false)}>
                إلغاء
              </PlainButton>
            </>
          }
        >
          <p>السبب بيتسجل في سجل الحذف، والحركة تروح سلة المحذوفات.</p>
          <TextField label="السبب" value={reason} onChange={setReason} />
        </Dialog>
      )}
    </Group>
  );
}

const tableColumns = [
  { title: "البيان" },
  { title: "التاريخ" },
  { title: "مدين", num: true },
  { title: "دائن", num: true },
  { title: "الرصيد", num: true },
];

function Tables() {
  const rows = (count: number) =>
    Array.from({ length: count }, (_, index) => ({
      key: String(index),
      cells: [
        `فاتورة رقم ${index + 1}`,
        "5/3/2026",
        index % 2 ? "" : "1,250.75",
        index % 2 ? "500" : "",
        "1,126,480.25",
      ],
      onOpen: index === 0 ? () => alert("اتفتحت") : undefined,
    }));
  return (
    <>
      <Group label="جدول" heading>
        <Table label="كشف" columns={tableColumns} rows={rows(3)} />
      </Group>
      <Group label="جدول طويل" heading>
        <Table label="كشف طويل" columns={tableColumns} rows={rows(120)} />
      </Group>
    </>
  );
}

function Icons(): ReactNode {
  return (
    <Group label="الأيقونات واللوجو" heading>
      <div className="tx-actions">
        {Object.keys(iconPaths).map((name) => (
          <span key={name} title={name}>
            <NavIcon n={name} />
          </span>
        ))}
      </div>
      <div className="tx-actions">
        <AppLogo s={46} />
        <AppLogo s={150} full />
      </div>
    </Group>
  );
}

const root = document.getElementById("root");
if (root) createRoot(root).render(<Sheet />);
