import { memo } from "react";

import { Section } from "../../core/forms/Section.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { entryOf } from "../../core/values/nameTable.ts";
import { Chips } from "../../kit/Chips.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { Named } from "./eInvoiceFiles.ts";
import {
  type EInvoiceBuyer,
  type EInvoiceIssuer,
  type EInvoiceItem,
  type EInvoiceProfile,
  emptyBuyer,
  emptyItem,
  withTexts,
} from "./profile.ts";

type ChangeProfile = (edit: (profile: EInvoiceProfile) => EInvoiceProfile) => void;

const addressFields = [
  ["gov", "المحافظة"],
  ["city", "المدينة / المنطقة"],
  ["st", "الشارع"],
  ["bld", "رقم المبنى"],
] as const;

interface IssuerFormProps {
  issuer: EInvoiceIssuer;
  /** The tax number of the company's own details. */
  tax: string;
  onChange: ChangeProfile;
}

export function IssuerForm({ issuer, tax, onChange }: IssuerFormProps) {
  const fields = [
    ["reg", "رقم التسجيل الضريبي"],
    ["br", "كود الفرع المسجل في المصلحة"],
    ["act", "كود النشاط"],
    ...addressFields,
  ] as const;
  return (
    <Section label="بيانات الشركة (المُصدر)" heading>
      <div className="tx-fields">
        {fields.map(([field, label]) => (
          <TextField
            key={field}
            label={label}
            value={issuer[field]}
            onChange={(text) =>
              onChange((profile) => ({ ...profile, co: { ...profile.co, [field]: text } }))
            }
            hint={
              field === "reg" && !issuer.reg && tax ? (
                <WholeNumbers text={`من بيانات الشركة: ${tax}`} />
              ) : undefined
            }
          />
        ))}
      </div>
      <p className="tx-soft">
        الأرقام دي بتتكتب من أوراقك الرسمية. التطبيق مبيخمنش ولا بيجيب أي كود من نفسه.
      </p>
    </Section>
  );
}

interface BuyersFormProps {
  buyers: readonly Named[];
  entries: EInvoiceProfile["par"];
  onChange: ChangeProfile;
}

export const BuyersForm = ({ buyers, entries, onChange }: BuyersFormProps) => (
  <Section label="بيانات المشترين" heading>
    {buyers.length === 0 && <p>مفيش مشترين في فواتير بيع.</p>}
    <LongList
      items={buyers}
      waits
      render={({ key, name }) => (
        <BuyerCard
          key={key}
          id={key}
          name={name}
          entry={entryOf(entries, key)}
          onChange={onChange}
        />
      )}
    />
  </Section>
);

const buyerTypes: { value: EInvoiceBuyer["t"]; label: string }[] = [
  { value: "B", label: "شركة في مصر" },
  { value: "P", label: "فرد" },
  { value: "F", label: "أجنبي" },
];

interface CardProps<Entry> {
  id: string;
  name: string;
  entry: Partial<Entry> | undefined;
  onChange: ChangeProfile;
}

const BuyerCard = memo(function BuyerCard({ id, name, entry, onChange }: CardProps<EInvoiceBuyer>) {
  const buyer = withTexts(emptyBuyer, entry);
  const set = (fields: Partial<EInvoiceBuyer>) =>
    onChange((profile) => ({
      ...profile,
      par: { ...profile.par, [id]: { ...emptyBuyer, ...entryOf(profile.par, id), ...fields } },
    }));
  return (
    <li className="tx-eta-row tx-stack">
      <b data-nolang="1">{name}</b>
      <Chips
        label="نوع المشتري"
        value={buyer.t}
        onChange={(t) => set({ t })}
        options={buyerTypes}
      />
      <div className="tx-fields">
        <TextField
          label={buyer.t === "P" ? "الرقم القومي (14 رقم)" : "رقم التسجيل الضريبي"}
          value={buyer.id}
          onChange={(text) => set({ id: text })}
        />
        {addressFields.map(([field, label]) => (
          <TextField
            key={field}
            label={label}
            value={buyer[field]}
            onChange={(text) => set({ [field]: text })}
          />
        ))}
      </div>
    </li>
  );
});

interface ItemsFormProps {
  items: readonly Named[];
  entries: EInvoiceProfile["it"];
  onChange: ChangeProfile;
}

export const ItemsForm = ({ items, entries, onChange }: ItemsFormProps) => (
  <Section label="أكواد الأصناف" heading>
    <p className="tx-soft">
      المصلحة بتطلب كود لكل صنف: GS1 أو EGS، وكود وحدة القياس من جدولها. اكتبهم من تسجيلك في بوابة
      المصلحة.
    </p>
    {items.length === 0 && <p>مفيش أصناف في فواتير بيع.</p>}
    <LongList
      items={items}
      waits
      render={({ key, name }) => (
        <ItemCard
          key={key}
          id={key}
          name={name}
          entry={entryOf(entries, key)}
          onChange={onChange}
        />
      )}
    />
  </Section>
);

const codeTypes: { value: EInvoiceItem["ty"]; label: string }[] = [
  { value: "GS1", label: "GS1" },
  { value: "EGS", label: "EGS" },
];

const ItemCard = memo(function ItemCard({ id, name, entry, onChange }: CardProps<EInvoiceItem>) {
  const item = withTexts(emptyItem, entry);
  const set = (fields: Partial<EInvoiceItem>) =>
    onChange((profile) => ({
      ...profile,
      it: { ...profile.it, [id]: { ...emptyItem, ...entryOf(profile.it, id), ...fields } },
    }));
  return (
    <li className="tx-eta-row tx-stack">
      <b data-nolang="1">{name}</b>
      <Chips label="نوع الكود" value={item.ty} onChange={(ty) => set({ ty })} options={codeTypes} />
      <div className="tx-fields">
        <TextField label="كود الصنف" value={item.code} onChange={(code) => set({ code })} />
        <TextField label="كود الوحدة" value={item.unit} onChange={(unit) => set({ unit })} />
      </div>
    </li>
  );
});
