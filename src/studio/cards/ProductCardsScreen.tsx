/*
 * Lists the product cards, and shows an editor in place of the list while one of them is open. The
 * rows belong to the parent: adding, typing and deleting go out through setRows, and the changed
 * rows come back as props. The editor keeps no draft, so a keystroke changes the card itself and
 * the preview is drawn again from it. Adding and deleting move between list and editor only when
 * setRows answers that the change was accepted.
 */
import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { NewBar } from "../../core/forms/NewBar.tsx";
import type { Tell } from "../../core/messages.ts";
import type { Change } from "../../core/records/change.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { ProductCard, ProductFields } from "../../core/records/studio.ts";
import { newId } from "../../core/values/ids.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { Chips } from "../../kit/Chips.tsx";
import { classes } from "../../kit/classes.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { ItemSearch } from "../ItemSearch.tsx";
import { Part } from "../Part.tsx";
import { ExtraLinesEditor, ProductFieldsEditor } from "../ProductFieldsEditor.tsx";
import { ShareButtons } from "../ShareButtons.tsx";
import { useIsBelow } from "../useIsBelow.ts";
import { useOpenRecord } from "../useOpenRecord.ts";
import { usePreview } from "../usePreview.ts";
import { renderProductCard } from "./drawCard.ts";
import { exportProductCard } from "./exportCard.ts";
import { productCardDemo, productCardPalettes } from "./productFields.ts";

export interface ProductCardsScreenProps {
  rows: readonly ProductCard[];
  /**
   * Called with a function from the old rows to the new ones. Its answer is tested before the
   * screen moves on, so it must be truthy on success.
   */
  setRows: Change<ProductCard[]>;
  inv: readonly StockItem[];
  onMsg: Tell;
  /** Makes a design of the card. */
  onDesign?: (card: ProductCard) => void;
}

/**
 * Starts in table layout with Arabic captions and the first palette. The fields are kept as the
 * object passed in, so the demo button passes a copy and leaves the shared demo data alone.
 */
const newCard = (f: ProductFields): ProductCard => ({
  id: newId("pt"),
  at: Date.now(),
  title: "",
  f,
  x: [],
  pal: 0,
  v: "tbl",
  lg: "ar",
});

/**
 * Shown in the list and in the editor's heading, so that a card made from the demo data isn't
 * taken for a real one.
 */
const demoMark = (card: ProductCard) => (card.demo ? " (بيانات تجريبية)" : "");

/** Data cards for bags and cartons: typed once, drawn in a ready layout. */
export function ProductCardsScreen(props: ProductCardsScreenProps) {
  const { rows, setRows, inv, onMsg, onDesign } = props;
  // Only the id is set from here; the open card itself comes out of the rows, so the editor sees
  // each accepted change.
  const [open, setOpenId] = useOpenRecord(rows);
  // Puts the card first in the list and opens it at once. If the change is refused, the list stays
  // in view and no id without a card is opened.
  const add = (card: ProductCard) => {
    if (setRows((cards) => [card, ...cards])) setOpenId(card.id);
  };
  // The editor replaces the whole list. Its key is the card's id, so React builds a new editor for
  // another card instead of carrying over the state of the last one. Edits are merged into the
  // card with that id, and are marked as typing.
  if (open)
    return (
      <CardEditor
        key={open.id}
        card={open}
        inv={inv}
        onChange={(fields) =>
          setRows(
            (cards) => cards.map((card) => (card.id === open.id ? { ...card, ...fields } : card)),
            { isTyping: true },
          )
        }
        onMsg={onMsg}
        onDesign={onDesign}
        onClose={() => setOpenId("")}
        onDelete={() => {
          // Asked before anything changes: the question warns that the card will not come back
          // from the bin, and a no leaves everything as it was.
          if (!confirmQuestion("الكارتة دي هتتمسح نهائي ومش هترجع من السلة. تمسحها؟")) return;
          // Works on the rows handed in at the time of the change, not on those of this render, so
          // changes made in the meantime are kept.
          const without = (cards: ProductCard[]) => cards.filter(({ id }) => id !== open.id);
          // The editor closes only after an accepted deletion; otherwise the card stays open.
          if (setRows(without, { done: "اتمسحت الكارتة." })) setOpenId("");
        }}
      />
    );
  return (
    <>
      <NewBar
        label="+ كارتة جديدة"
        heading={rows.length > 0 && "الكارتات"}
        onNew={() => add(newCard({}))}
      />
      {rows.length > 0 && (
        <Group label="" aria-label="الكارتات">
          <Rows>
            {rows.map((card) => (
              <Row
                key={card.id}
                title={
                  <>
                    <span data-nolang="1">{card.f.item || card.title}</span>
                    {!card.f.item && !card.title && "كارتة بدون اسم"}
                    {demoMark(card)}
                  </>
                }
                small={
                  <span data-nolang="1">
                    <bdi>{card.f.weight}</bdi>
                    {card.f.weight && card.f.pdate && " · "}
                    <bdi>{card.f.pdate}</bdi>
                  </span>
                }
                onClick={() => setOpenId(card.id)}
              />
            ))}
          </Rows>
        </Group>
      )}
      <Group label="المطبوعات: الكارتات والبيانات على الشكاير" heading>
        <p>
          اكتب بيانات المنتج مرة واحدة (الصنف، الوزن، تاريخ الإنتاج والصلاحية، الشركات، الأكواد).
          التطبيق بيرتبها في شكل جاهز للطباعة: جدول، أو بطاقة في النص، أو شريط صغير، أو ملصق عريض.
          اللي مش مكتوب مبيظهرش، ومفيش أي معلومة بتتألف. ده تنسيق جاهز مش تصميم فنان.
        </p>
        <div className="tx-actions">
          <PlainButton
            variant="secondary"
            onClick={() => add({ ...newCard({ ...productCardDemo }), demo: true })}
          >
            جرّب ببيانات تجريبية
          </PlainButton>
        </div>
      </Group>
    </>
  );
}

interface CardEditorProps extends Pick<ProductCardsScreenProps, "inv" | "onMsg"> {
  card: ProductCard;
  /**
   * Takes just the fields that changed. They are merged one level deep, so a change inside f must
   * bring the whole of f along.
   */
  onChange: (fields: Partial<ProductCard>) => void;
  /**
   * May be undefined, and the button that turns the card into a design is then not shown.
   */
  onDesign: ProductCardsScreenProps["onDesign"] | undefined;
  onClose: () => void;
  onDelete: () => void;
}

/**
 * The values are stored in the card and choose the layout when it is drawn: tbl and ctr have a
 * drawing of their own, strip and wide share one. Renaming a value here would leave stored cards
 * with one that no option matches.
 */
const layouts = [
  { value: "tbl", label: "جدول" },
  { value: "ctr", label: "بطاقة في النص" },
  { value: "strip", label: "شريط صغير" },
  { value: "wide", label: "ملصق عريض" },
] as const;

/**
 * Stored as the card's lg. It affects the captions around the values, not what the user typed.
 */
export const captionLanguages = [
  { value: "ar", label: "عربي" },
  { value: "en", label: "English" },
  { value: "both", label: "الاتنين" },
] as const;

/**
 * Shows the preview beside the fields and layout choices, each control sending its one change
 * straight to onChange. There is no save button because nothing waits to be saved.
 */
function CardEditor(props: CardEditorProps) {
  const { card, inv, onChange, onMsg, onDesign, onClose, onDelete } = props;
  // Depends on the card object itself: an edit produces a new object and so a new picture. The
  // preview is drawn 700 pixels wide, and its lengths scale with the width, so line breaks match
  // those of a larger export.
  const picture = usePreview(() => renderProductCard(card, 700), [card]);
  const { isBelow, bench } = useIsBelow();
  // Copies the other fields, as onChange would otherwise replace f with the one field. The copy is
  // of this render's card, so two calls in one event would keep only the second field; change
  // several fields in one onChange instead.
  const setField = (key: keyof ProductFields, text: string) =>
    onChange({ f: { ...card.f, [key]: text } });
  return (
    <>
      <div>
        <PlainButton variant="ghost" compact onClick={onClose}>
          رجوع للكارتات
        </PlainButton>
      </div>
      <div className={classes("tx-studio", isBelow && "is-below")}>
        <Group
          className="tx-bench"
          label={
            <>
              {"كارتة: "}
              <span data-nolang="1">{card.f.item}</span>
              {!card.f.item && "جديدة"}
              {demoMark(card)}
            </>
          }
          heading
        >
          <div ref={bench}>
            {picture && <img className="tx-card-picture" src={picture} alt="معاينة الكارتة" />}
          </div>
        </Group>
        <div className="tx-peek" data-noexp>
          {picture && <img src={picture} alt="" />}
          <b data-nolang="1">{card.f.item}</b>
        </div>
        <Group label="بيانات المنتج" heading>
          <p>كل اللي بتكتبه بيتحفظ لوحده. الكود والأرقام والإيميل اكتبهم زي ما هما.</p>
          <TextField
            label="عنوان الكارتة (اختياري)"
            placeholder="كارتة تعريف منتج"
            value={card.title}
            onChange={(title) => onChange({ title })}
          />
          <ItemSearch
            label="دور على صنف من المخزن (يملا اسم الصنف)"
            inv={inv}
            most={6}
            matcher={byName}
            onItem={({ name }) => setField("item", name)}
          />
          <ProductFieldsEditor f={card.f} onField={setField} />
          <ExtraLinesEditor x={card.x} onChange={(x) => onChange({ x })} />
        </Group>
        <Group label="الشكل" heading>
          <Part title="التصميم">
            <Chips
              label="التصميم"
              value={card.v}
              onChange={(v) => onChange({ v })}
              options={layouts}
            />
          </Part>
          <Part title="الألوان">
            <Chips
              label="الألوان"
              value={String(card.pal)}
              onChange={(pal) => onChange({ pal: Number(pal) })}
              options={productCardPalettes.map(({ name }, i) => ({
                value: String(i),
                label: name,
              }))}
            />
          </Part>
          <Part title="لغة العناوين">
            <Segments
              label="لغة العناوين"
              value={card.lg}
              onChange={(lg) => onChange({ lg })}
              options={captionLanguages}
            />
          </Part>
          <ShareButtons share={(kind) => exportProductCard(card, kind)} onMsg={onMsg} />
          <div className="tx-actions">
            {onDesign && (
              <PlainButton variant="secondary" onClick={() => onDesign(card)}>
                حوّلها لتصميم شنطة (تحريك وإضافة)
              </PlainButton>
            )}
            <Button variant="danger" onClick={onDelete}>
              مسح الكارتة
            </Button>
          </div>
        </Group>
      </div>
    </>
  );
}

/**
 * Normalised the same way as the typed text; the two must stay alike or names would stop matching.
 */
const searchedName = remember(({ name }: StockItem) => normalizeForSearch(name));

/**
 * Prepares the typed text once and answers with a test to run on each item. A match may be
 * anywhere in the name, and items marked blk are left out. If nothing remains of the typed text,
 * every other item matches.
 */
function byName(typed: string) {
  const wanted = normalizeForSearch(typed);
  return (item: StockItem) => !item.blk && searchedName(item).includes(wanted);
}
