/*
 * Keeps products to buy, each with a log of prices, and marks a card when its readings are good
 * news. The tab holds two forms: one for a new product, and a price form that the cards share and
 * that also names the open log. A recorded reading joins the product's h through change, and the
 * card's last price, drop and tag are then worked out again from that log. The assistant only
 * fills in the price field; its number is stored when the owner records it.
 */
import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { DateField } from "../../core/forms/DateField.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import type { PriceReading, PriceWatchItem } from "../../core/records/dailyTools.ts";
import { currencySymbol, currencySymbols, moneyText } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { formatMoney, parseAmount, typedAmount } from "../../core/values/numbers.ts";
import { classes } from "../../kit/classes.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import {
  isGoodNews,
  newestReadings,
  newProduct,
  priceQuestion,
  priceWatchStats,
  type ProductForm,
} from "./priceWatch.ts";
import { SiteButton } from "./SiteButton.tsx";
import { ToolForm } from "./ToolForm.tsx";
import { ToolNotice } from "./ToolNotice.tsx";
import type { ToolProps } from "./toolProps.ts";
import { withFields, without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

/** One for all products. */
interface PriceForm {
  /** The product whose log is open. */
  open: string;
  /**
   * Kept as typed and turned into a number when the reading is recorded, so a half-written number
   * can stand in the field.
   */
  p: string;
  /**
   * The shipping, also as typed. Unlike the price, it does not have to be above 0.
   */
  sh: string;
  /** Undefined until it is touched: then it is today. */
  d: string | undefined;
  /** A pasted page for the AI to read. */
  page: string;
}

/** Products that the owner wants to buy, with the prices that he saw. */
export function PriceWatchTab(props: ToolProps) {
  const { tools, change, setError, setStatus } = props;
  const [product, setProduct] = useForm<ProductForm>({ n: "", cur: "EGP", tg: "", link: "" });
  // Held here and not in the cards, because open can name just one product: setting it to another
  // id opens that log and closes the first in one step. A request that waits for an answer uses
  // newest to see what has changed since.
  const [form, set, newest] = useForm<PriceForm>({
    open: "",
    p: "",
    sh: "",
    d: undefined,
    page: "",
  });

  const add = () => {
    if (!product.n.trim()) return setError("اكتب اسم المنتج الأول.");
    setError("");
    const item = newProduct(product, newId("pw"));
    change(({ pw }) => ({ pw: [item, ...pw] }));
    // The currency is left as chosen, so the next product starts with the same one.
    setProduct({ n: "", tg: "", link: "" });
    setStatus("اتضاف المنتج للمراقبة.");
  };
  return (
    <>
      <ToolNotice>
        أنت اللي بتسجّل السعر (بإيدك أو بلصق نص الصفحة). البرنامج مش بيدور على النت لوحده ومش بيراقب
        في الخلفية. التنبيه بيظهر هنا أول ما تسجّل سعر نزل 10% أو أكتر عن اللي قبله، أو وصل
        للميزانية.
      </ToolNotice>
      <ToolForm label="منتج جديد للمراقبة" isFirst={tools.pw.length === 0}>
        <ProductFields form={product} set={setProduct} />
        <PlainButton wide disabled={isUnclearNumber(product.tg)} onClick={add}>
          ضيف للمراقبة
        </PlainButton>
      </ToolForm>
      {tools.pw.length === 0 && <Empty title="لسه مفيش منتجات. ضيف أول منتج فوق." />}
      <div className="tx-tool-cards">
        {tools.pw.map((item) => (
          <PriceWatchCard key={item.id} {...props} {...{ item, form, set, newest }} />
        ))}
      </div>
    </>
  );
}

interface ProductFieldsProps {
  form: ProductForm;
  set: (fields: Partial<ProductForm>) => void;
}

/**
 * Has no state of its own: the tab checks and stores what is typed. The currency choices come from
 * the keys of currencySymbols, so an entry added there appears here too. An English interface
 * shows the code alone, others the symbol and the code.
 */
const ProductFields = ({ form, set }: ProductFieldsProps) => (
  <>
    <TextField label="اسم المنتج" value={form.n} onChange={(n) => set({ n })} />
    <div className="tx-fields is-pair">
      <NumberField
        label="الميزانية المستهدفة (اختياري)"
        value={form.tg}
        onChange={(tg) => set({ tg })}
      />
      <SelectField
        label="العملة"
        value={form.cur}
        onChange={(cur) => set({ cur })}
        options={Object.keys(currencySymbols).map((code) => ({
          value: code,
          label: isEnglishUi ? code : `${currencySymbol(code)} ${code}`,
        }))}
      />
    </div>
    <TextField
      label="رابط الشراء (اختياري)"
      dir="ltr"
      inputMode="url"
      value={form.link}
      onChange={(link) => set({ link })}
    />
  </>
);

/**
 * Carries the shared price form along with the tool props, since the card passes all of it on to
 * its log.
 */
interface PriceWatchCardProps extends ToolProps {
  item: PriceWatchItem;
  form: PriceForm;
  set: (fields: Partial<PriceForm>) => void;
  newest: () => PriceForm;
}

function PriceWatchCard(props: PriceWatchCardProps) {
  const { item, form, set, change } = props;
  const isOpen = form.open === item.id;
  // Worked out on each render, so a reading that was just recorded changes the text and the tag at
  // once.
  const stats = priceWatchStats(item);
  // Reaching the budget goes before a fall in the tag: a product that did both, with a fall of
  // 12%, shows just the budget text, and without the hit it shows the 12%. A target of 0 means no
  // budget and is left out of the price line.
  const { last, prev, drop, hit } = stats;
  // The question names the log as well, because the readings are part of the product's record and
  // go with it.
  const remove = () => {
    if (confirmQuestion("تحذف المنتج وسجل أسعاره؟"))
      change(({ pw }) => ({ pw: without(pw, item.id) }));
  };
  return (
    <Group
      label={<bdi data-nolang="1">{item.n}</bdi>}
      heading
      className={classes(isGoodNews(stats) && "is-good")}
      actions={isGoodNews(stats) && <Tag tone="in">{hit ? "وصل للميزانية" : `نزل ${drop}%`}</Tag>}
    >
      <p>
        {last ? lastPriceText(last, item.cur) : "مفيش سعر مسجّل لسه."}
        {prev && ` · قبله ${moneyText(prev.p, item.cur)}`}
        {item.tg > 0 && ` · الميزانية ${moneyText(item.tg, item.cur)}`}
      </p>
      <div className="tx-actions">
        <PlainButton
          variant={isOpen ? "secondary" : undefined}
          compact
          aria-expanded={isOpen}
          onClick={() => set({ open: isOpen ? "" : item.id })}
        >
          {isOpen ? "اقفل" : "سجّل سعر / السجل"}
        </PlainButton>
        <SiteButton address={item.link}>افتح رابط الشراء</SiteButton>
        <Button variant="ghost" compact onClick={remove}>
          حذف
        </Button>
      </div>
      {isOpen && <PriceLog {...props} />}
    </Group>
  );
}

/**
 * Shipping is named beside the price and not added to it: 100 with 20 for shipping reads as 100 +
 * 20, not as 120. A shipping of 0 is left out.
 */
function lastPriceText({ p, sh, d }: PriceReading, cur: string): string {
  const [price, day] = [moneyText(p, cur), isoToDmy(d)];
  return sh === 0
    ? `آخر سعر ${price} (${day})`
    : `آخر سعر ${price} + شحن ${formatMoney(sh)} (${day})`;
}

/**
 * Mounted only while its card is open. The typed values live in the tab's form, so they outlast a
 * closed log.
 */
function PriceLog(props: PriceWatchCardProps) {
  const { item, form, set, newest, today, change, setError, setStatus, busy, ask, canAsk } = props;
  const record = () => {
    const p = typedAmount(form.p);
    // A price of 0 or less stops here, before anything is stored; the button is also disabled
    // while either number is unclear.
    if (p <= 0) return setError("اكتب السعر بالأرقام.");
    setError("");
    const reading = { d: form.d || today, p, sh: typedAmount(form.sh) };
    // Takes the log from the current list and not from item, which is as old as this render, so a
    // reading added since then is kept. The empty list stands in when the product is no longer
    // found. The new reading goes to the end, where newestReadings expects the latest entry.
    change(({ pw }) => {
      const known = pw.find(({ id }) => id === item.id)?.h ?? [];
      return { pw: withFields(pw, item.id, { h: [...known, reading] }) };
    });
    // The date and the pasted page stay, so another price of the same day can follow.
    set({ p: "", sh: "" });
    setStatus("اتسجل السعر في السجل.");
  };
  // Reads a price out of the pasted text and puts it into the price field for the owner to check.
  const readPage = async () => {
    if (!form.page.trim()) return setError("الصق نص صفحة المنتج الأول.");
    const answer = parseAmount(await ask("px", priceQuestion(form.page)));
    // Compared before any message is shown, so a late answer for a closed log brings neither a
    // price nor an error. If the price was empty at the click and the owner has typed 250 since,
    // the two differ and the answer is dropped.
    const { open, page, p } = newest();
    // Another product is open by now, or the owner wrote the price himself.
    if (open !== item.id || page !== form.page || p !== form.p) return;
    if (answer <= 0) return setError("مقدرتش ألاقي سعر واضح في النص. اكتبه بإيدك.");
    // Goes in as text, like a typed price, and so takes the same way through record.
    set({ p: String(answer) });
    setStatus(
      `السعر المقروء ${formatMoney(answer)} اتحط في الخانة. راجعه وبعدين اضغط «سجّل السعر».`,
    );
  };
  // The readings are shown newest first, but their keys count from the oldest: three readings get
  // 3, 2 and 1, and a fourth gets 4 while the others keep theirs.
  return (
    <>
      <div className="tx-fields is-pair">
        <NumberField label="السعر" value={form.p} onChange={(p) => set({ p })} />
        <NumberField label="الشحن" value={form.sh} onChange={(sh) => set({ sh })} />
      </div>
      <DateField
        label="تاريخ السعر"
        fmt="iso"
        value={form.d ?? today}
        onChange={(d) => set({ d })}
      />
      <PlainButton wide disabled={[form.p, form.sh].some(isUnclearNumber)} onClick={record}>
        سجّل السعر
      </PlainButton>
      <TextField
        label="أو الصق نص صفحة المنتج والمساعد يقرأ السعر منه"
        rows={3}
        value={form.page}
        onChange={(page) => set({ page })}
      />
      {canAsk ? (
        <PlainButton variant="secondary" disabled={busy === "px"} onClick={() => void readPage()}>
          {busy === "px" ? "بيقرأ..." : "اقرأ السعر بالمساعد"}
        </PlainButton>
      ) : (
        props.aiNotice
      )}
      {item.h.length > 0 && (
        <ul className="tx-readings">
          {newestReadings(item.h).map((reading, place) => (
            <li key={item.h.length - place}>
              <span className="tx-n">{isoToDmy(reading.d)}</span>
              <b>{moneyText(reading.p, item.cur)}</b>
              {reading.sh !== 0 && (
                <small>
                  شحن <bdi className="tx-n">{formatMoney(reading.sh)}</bdi>
                </small>
              )}
            </li>
          ))}
        </ul>
      )}
    </>
  );
}
