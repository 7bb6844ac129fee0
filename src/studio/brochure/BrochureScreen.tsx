import { useState } from "react";

import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { openWhatsApp } from "../../core/host/contactLinks.ts";
import { shrinkPhoto } from "../../core/icons/pictures.ts";
import { good, type Tell } from "../../core/messages.ts";
import type { PriceLists } from "../../core/records/priceLists.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { baseCurrency, currencySymbol } from "../../core/values/currencies.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { Chips } from "../../kit/Chips.tsx";
import { copyText } from "../../kit/copyText.ts";
import { Empty } from "../../kit/Empty.tsx";
import { FileButton } from "../../kit/FileButton.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Part } from "../Part.tsx";
import { ShareButtons } from "../ShareButtons.tsx";
import { usePreview } from "../usePreview.ts";
import { type BrochureForm, brochureModel, composeAdText } from "./brochureForm.ts";
import { brochurePalettes } from "./brochurePalettes.ts";
import { exportBrochure } from "./exportBrochure.ts";
import { renderBrochure } from "./renderBrochure.ts";

interface BrochureScreenProps {
  inv: readonly StockItem[];
  pl: PriceLists;
  cur: string;
  co: CompanyInfo;
  onMsg: Tell;
}

const mostItems = 40;
const searchedName = remember(({ name }: StockItem) => normalizeForSearch(name));

/** What belongs to the item alone: another item starts without it. */
const itemTexts = { specs: "", old: "", offer: "", until: "" };

/** An advertising picture of one item, made of what the user typed and nothing else. */
export function BrochureScreen({ inv, pl, cur, co, onMsg }: BrochureScreenProps) {
  const [itemId, setItemId] = useState("");
  const [search, setSearch] = useState("");
  const [ad, setAd] = useState("");
  const [form, setForm] = useState<BrochureForm>(() => ({
    ...itemTexts,
    name: "",
    price: "",
    phone: co.phone || "",
    line: "",
    photo: "",
    pal: 0,
    size: "sq",
  }));
  const item = findRecord(inv, itemId);
  // Sale prices are in the base currency: a number is never advertised in another one.
  const hasPrices = cur === baseCurrency;
  const choose = (chosen: StockItem) => {
    setItemId(chosen.id);
    setForm({
      ...form,
      ...itemTexts,
      name: chosen.name,
      price: hasPrices && chosen.sp ? String(chosen.sp) : "",
    });
    setAd("");
    setSearch("");
  };

  const wanted = normalizeForSearch(search);
  const found: StockItem[] = [];
  for (const one of inv) {
    if (found.length === mostItems) break;
    if (!one.blk && searchedName(one).includes(wanted)) found.push(one);
  }
  const source = item && { item, company: co, unit: currencySymbol(cur) };
  return (
    <>
      <Group label="تسويق منتج (بروشور)" heading>
        {!item && (
          <p>
            اختار صنف من مخزونك والبروشور بيتعمل بالاسم والسعر والتفاصيل اللي إنت بتكتبها، وبلوجو
            ورقم شركتك. مفيش أي معلومة بتتألف: اللي مش مكتوب مبيظهرش. الصورة والخصم والعرض من عندك.
          </p>
        )}
        <TextField
          label="دور على الصنف"
          placeholder="اكتب جزء من الاسم"
          value={search}
          onChange={setSearch}
        />
        {found.length === 0 && (
          <Empty title="مفيش أصناف.">{inv.length === 0 && <SectionButton to="inv" />}</Empty>
        )}
        <div className="tx-chips">
          {found.map((one) => (
            <button
              key={one.id}
              type="button"
              className="tx-chip"
              data-nolang="1"
              aria-pressed={one.id === itemId}
              onClick={() => choose(one)}
            >
              {one.name}
            </button>
          ))}
        </div>
      </Group>
      {source && (
        <div className="tx-cols">
          <BrochureFields
            {...source}
            form={form}
            onChange={setForm}
            lists={hasPrices ? pl.lists : []}
            px={pl.px}
            onMsg={onMsg}
          />
          <BrochureLook {...source} form={form} onChange={setForm} onMsg={onMsg} />
        </div>
      )}
      {source && (
        <Group label="نص إعلان جاهز" heading>
          <p>النص بيتجمع من اللي كتبته فوق بس. عدّل عليه زي ما تحب قبل ما تنسخه.</p>
          <div className="tx-actions">
            <PlainButton variant="secondary" onClick={() => setAd(composeAdText(form, source))}>
              اكتب النص من البيانات
            </PlainButton>
          </div>
          <TextField label="نص الإعلان" rows={7} value={ad} onChange={setAd} />
          {ad && <AdActions ad={ad} onMsg={onMsg} />}
        </Group>
      )}
    </>
  );
}

interface FormProps {
  item: StockItem;
  unit: string;
  company: CompanyInfo;
  form: BrochureForm;
  onChange: (change: (form: BrochureForm) => BrochureForm) => void;
  onMsg: Tell;
}

const itemHeading = (item: StockItem) => (
  <>
    {"بروشور: "}
    <bdi data-nolang="1">{item.name}</bdi>
  </>
);

function BrochureFields(props: FormProps & PriceLists) {
  const { item, unit, form, onChange, lists, px, onMsg } = props;
  const set = (fields: Partial<BrochureForm>) => onChange((known) => ({ ...known, ...fields }));
  const field = (label: string, name: "old" | "offer" | "until" | "phone" | "line") => (
    <TextField label={label} value={form[name]} onChange={(text) => set({ [name]: text })} />
  );
  const prices = lists.flatMap(({ id, name }) => {
    const price = px[id]?.[item.id];
    return price ? [{ id, name, price: String(price) }] : [];
  });
  const takePhoto = async (file: File) => {
    const photo = await shrinkPhoto(file);
    if (photo) set({ photo });
    else onMsg("الصورة دي مش مقروءة.");
  };
  return (
    <Group label={itemHeading(item)} heading>
      <TextField label="الاسم على البروشور" value={form.name} onChange={(name) => set({ name })} />
      <div className="tx-actions">
        <FileButton accept="image/*" onFiles={([file]) => file && void takePhoto(file)}>
          صورة المنتج (من المعرض أو الكاميرا)
        </FileButton>
        {form.photo && (
          <PlainButton variant="ghost" onClick={() => set({ photo: "" })}>
            شيل الصورة
          </PlainButton>
        )}
      </div>
      <TextField
        label="المواصفات والمميزات (سطر لكل نقطة. اكتب اللي إنت متأكد منه)"
        rows={4}
        value={form.specs}
        onChange={(specs) => set({ specs })}
      />
      <TextField
        label={`السعر (${unit})`}
        placeholder="سيبه فاضي لو مش عايز سعر"
        value={form.price}
        onChange={(price) => set({ price })}
      />
      {prices.length > 0 && (
        <div className="tx-chips">
          {prices.map(({ id, name, price }) => (
            <button
              key={id}
              type="button"
              className="tx-chip"
              aria-pressed={form.price === price}
              onClick={() => set({ price })}
            >
              <span data-nolang="1">{name}</span>: <bdi>{price}</bdi>
            </button>
          ))}
        </div>
      )}
      <div className="tx-fields">
        {field("السعر القديم (لو فيه خصم)", "old")}
        {field("عنوان العرض (مثال: خصم 10% للكمية)", "offer")}
        {field("مدة العرض (مثال: لحد آخر الشهر)", "until")}
        {field("رقم التواصل", "phone")}
        {field("سطر إضافي في الآخر", "line")}
      </div>
    </Group>
  );
}

const sizes = [
  { value: "sq", label: "صورة للواتساب والسوشيال" },
  { value: "a4", label: "ورقة A4 للطباعة" },
] as const;

function BrochureLook({ form, onChange, onMsg, ...source }: FormProps) {
  const model = brochureModel(form, source);
  const picture = usePreview(
    () => renderBrochure({ ...model, W: model.W / 2, H: model.H / 2 }),
    Object.values(model),
  );
  return (
    <aside className="tx-stack tx-card-side">
      <Group label="الشكل" heading>
        {picture && <img className="tx-card-picture" src={picture} alt="معاينة البروشور" />}
        <Part title="الألوان">
          <Chips
            label="الألوان"
            value={String(form.pal)}
            onChange={(pal) => onChange((known) => ({ ...known, pal: Number(pal) }))}
            options={brochurePalettes.map(({ name }, i) => ({ value: String(i), label: name }))}
          />
        </Part>
        <Part title="المقاس">
          <Segments
            label="المقاس"
            value={form.size}
            onChange={(size) => onChange((known) => ({ ...known, size }))}
            options={sizes}
          />
        </Part>
        <ShareButtons share={(kind) => exportBrochure(model, kind)} onMsg={onMsg} />
      </Group>
    </aside>
  );
}

function AdActions({ ad, onMsg }: { ad: string; onMsg: Tell }) {
  const copy = async (button: Element) => {
    const isCopied = await copyText(ad, button);
    onMsg(isCopied ? good("تم النسخ.") : "النسخ مش متاح هنا. حدد النص وانسخه.");
  };
  return (
    <div className="tx-actions">
      <PlainButton onClick={() => openWhatsApp("", ad)}>واتساب</PlainButton>
      <PlainButton variant="secondary" onClick={(event) => void copy(event.currentTarget)}>
        نسخ
      </PlainButton>
    </div>
  );
}
