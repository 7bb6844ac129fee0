import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { openExternal } from "../../core/host/openExternal.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Group } from "../../kit/Group.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { Candidate } from "./Candidate.tsx";
import {
  localSupplier,
  ownContacts,
  pastSuppliers,
  priceRequestText,
  worldCompanies,
} from "./sourcing.ts";
import type { SourcingScreenProps } from "./SourcingScreen.tsx";
import { StockLine } from "./StockLine.tsx";

interface SuppliersOfItemProps extends Omit<SourcingScreenProps, "inv"> {
  item: StockItem;
  onClose: () => void;
}

// No phrases: search words
const outside = {
  map: (name: string) => `https://www.google.com/maps/search/${encodeURIComponent(`${name} جملة`)}`,
  web: (name: string) =>
    `https://www.google.com/search?q=${encodeURIComponent(`${name} موردين جملة مصر`)}`,
};

export function SuppliersOfItem(props: SuppliersOfItemProps) {
  const { item, docs, parties, dir, onClose } = props;
  const [request, setRequest] = useState("");
  const past = useMemo(() => pastSuppliers(item, docs, parties), [item, docs, parties]);
  const contacts = useMemo(() => ownContacts(item, dir), [item, dir]);
  const companies = useMemo(() => worldCompanies(item, dir), [item, dir]);
  const textFor = (name: string) => request || priceRequestText(item.name, name);
  return (
    <>
      <Group
        label={<span data-nolang="1">{item.name}</span>}
        heading
        actions={
          <Button variant="ghost" compact onClick={onClose}>
            رجوع للقايمة
          </Button>
        }
      >
        <p>
          <StockLine label="الرصيد الحالي:" item={item} />
        </p>
      </Group>
      <Unfold title="نص الطلب">
        <TextField
          label="نص الطلب"
          rows={4}
          value={request || priceRequestText(item.name, "...")}
          onChange={setRequest}
          hint="الاسم هيتحط في الرسالة تلقائياً لو سيبت النص زي ما هو."
        />
      </Unfold>
      <div className="tx-cols">
        <div className="tx-stack">
          <Group label="1) موردين اشتريت منهم الصنف ده قبل كده (من سجلاتك)" heading>
            {past.length === 0 && <p>مفيش فواتير مشتريات أو حركات مورد مسجل فيها الصنف ده.</p>}
            <Rows>
              {past.map(({ id, name, count, d, price, cur }) => (
                <Candidate
                  key={id}
                  name={name}
                  badge="من سجلاتك"
                  phone={findRecord(parties, id)?.ph}
                  text={textFor(name)}
                >
                  <span>{`${count} مرة`}</span> · <span>آخر شراء</span> <bdi>{d || "-"}</bdi>
                  {price !== 0 && (
                    <>
                      {" · "}
                      <span>آخر سعر</span> <bdi>{formatMoney(price)}</bdi>{" "}
                      <span>{currencySymbols[cur] ?? ""}</span>
                    </>
                  )}
                </Candidate>
              ))}
            </Rows>
          </Group>
          <Group label="2) من قايمتك في دليل التواصل" heading>
            {contacts.length === 0 && <p>لسه مفيش حد في دليلك مكتوب إنه بيوفر الصنف ده.</p>}
            <Rows>
              {contacts.map(({ id, name, country, cats, ph }) => (
                <Candidate key={id} name={name} badge="قايمتك" phone={ph} text={textFor(name)}>
                  <span data-nolang="1">{`${country} · ${cats}`}</span>
                </Candidate>
              ))}
            </Rows>
            <NewSupplier {...props} />
          </Group>
        </div>
        <aside className="tx-stack">
          <Group label="3) البحث بره التطبيق" heading>
            <div className="tx-actions">
              <Button variant="secondary" onClick={() => openExternal(outside.map(item.name))}>
                خرائط جوجل
              </Button>
              <Button variant="secondary" onClick={() => openExternal(outside.web(item.name))}>
                بحث جوجل
              </Button>
            </div>
            <p>
              الروابط دي بس بتفتح بحث على الإنترنت. التطبيق ما بيعرفش مين بيوفر الصنف محلياً من نفسه.
            </p>
            {companies.length > 0 && (
              <p>
                شركات عالمية من الدليل الجاهز لنفس نوع الصنف (مواقع رسمية فقط، مش محلية ومش بأرقام):
              </p>
            )}
            <Rows>
              {companies.map(([name, country, goods]) => (
                <Candidate key={name} name={name} badge="موقع رسمي" isOutside text="">
                  <span>{country}</span> · <span>{goods}</span>
                </Candidate>
              ))}
            </Rows>
          </Group>
        </aside>
      </div>
    </>
  );
}

const emptySupplier = { name: "", phone: "", note: "" };

function NewSupplier({ item, setDir }: SuppliersOfItemProps) {
  const [form, setForm] = useState<typeof emptySupplier>();
  if (!form)
    return (
      <Button variant="secondary" onClick={() => setForm(emptySupplier)}>
        + ضيف مورد محلي للصنف ده
      </Button>
    );
  const set = (fields: Partial<typeof emptySupplier>) => setForm({ ...form, ...fields });
  const save = () => {
    const supplier = localSupplier(newId("dr"), item.name, form);
    const along = { done: "اتضاف لدليلك وهيظهر لما تدوّر على الصنف ده.", forMs: 3000 };
    if (setDir((entries) => [...entries, supplier], along)) setForm(undefined);
  };
  return (
    <>
      <div className="tx-fields">
        <TextField
          label="اسم الشخص / الشركة"
          value={form.name}
          onChange={(name) => set({ name })}
        />
        <TextField
          label="تليفون / واتساب"
          type="tel"
          value={form.phone}
          onChange={(phone) => set({ phone })}
        />
      </div>
      <TextField
        label="ملاحظة (سعر، منطقة...)"
        value={form.note}
        onChange={(note) => set({ note })}
      />
      <div className="tx-actions">
        <Button disabled={!form.name.trim()} onClick={save}>
          حفظ
        </Button>
        <Button variant="ghost" onClick={() => setForm(undefined)}>
          إلغاء
        </Button>
      </div>
    </>
  );
}
