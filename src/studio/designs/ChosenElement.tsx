/*
 * Shows the settings of the one chosen element: first a panel for its kind, then buttons for
 * moving and resizing by small steps, and last its layer, copy and delete buttons. The panels keep
 * no state. They read the element with defaults for absent fields and send partial changes up
 * through onChange, so the new value comes back as a new element prop. Font, frame style and
 * palette are stored as positions in their tables.
 */
import { type CSSProperties, memo } from "react";

import { Button } from "../../core/forms/Button.tsx";
import type { DesignElement } from "../../core/records/studio.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { productCardPalettes } from "../cards/productFields.ts";
import { ColourSwatches } from "../ColourSwatches.tsx";
import { Part } from "../Part.tsx";
import { nudgeElement } from "./elementGeometry.ts";
import { designFontFamily, designFontNames, frameStyleNames } from "./packageTables.ts";

/**
 * Shared by the panels here and by AdvancedFormat, so they can all be given the same handler.
 */
export interface ElementPanelProps {
  element: DesignElement;
  /**
   * Gets just the fields that change; whoever passes it in must merge them into the element and
   * keep the rest.
   */
  onChange: (fields: Partial<DesignElement>) => void;
}

interface ChosenElementProps extends ElementPanelProps {
  /**
   * 1 brings the element forward, -1 sends it back.
   */
  onMove: (step: 1 | -1) => void;
  onCopy: () => void;
  onDelete: () => void;
}

/**
 * Typed as a Record over the kinds, so a new kind of element doesn't compile until it has a name
 * here.
 */
const kindNames: Record<DesignElement["k"], string> = {
  text: "نص",
  card: "بيانات المنتج",
  img: "صورة",
  bar: "باركود",
  rect: "مستطيل",
  frm: "إطار زخرفي",
};

/**
 * Sign, then the step across and down in percent of the page. Down is positive because y counts
 * from the top edge. The pad is set ltr, so the arrows keep this order on a right-to-left page.
 */
const directions = [
  ["↑", 0, -1],
  ["↓", 0, 1],
  ["←", -1, 0],
  ["→", 1, 0],
] as const;
/**
 * Label, then the change in width and in height. They go to nudgeElement after two zeros, so the
 * step itself asks for no movement.
 */
const sizes = [
  ["أعرض", 3, 0],
  ["أضيق", -3, 0],
  ["أطول", 0, 3],
  ["أقصر", 0, -3],
] as const;

/** What can be set of the chosen element, whatever it is. */
export const ChosenElement = memo((props: ChosenElementProps) => {
  const { element, onChange, onMove, onCopy, onDelete } = props;
  return (
    <Group
      label={
        <>
          {"العنصر المحدد: "}
          <span>{kindNames[element.k]}</span>
        </>
      }
      heading
      id="studio-chosen"
    >
      <KindPanel element={element} onChange={onChange} />
      <Part title="ضبط دقيق">
        <div className="tx-pad" dir="ltr">
          {directions.map(([sign, dx, dy]) => (
            <PlainButton
              key={sign}
              variant="secondary"
              onClick={() => onChange(nudgeElement(element, dx, dy))}
            >
              {sign}
            </PlainButton>
          ))}
        </div>
        <div className="tx-pad">
          {sizes.map(([label, dw, dh]) => (
            <PlainButton
              key={label}
              variant="secondary"
              onClick={() => onChange(nudgeElement(element, 0, 0, dw, dh))}
            >
              {label}
            </PlainButton>
          ))}
        </div>
      </Part>
      <div className="tx-pad">
        <PlainButton variant="secondary" onClick={() => onMove(1)}>
          قدّام
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => onMove(-1)}>
          ورا
        </PlainButton>
        <PlainButton variant="secondary" onClick={onCopy}>
          نسخ
        </PlainButton>
        <Button variant="danger" onClick={onDelete}>
          مسح العنصر
        </Button>
      </div>
    </Group>
  );
});

/**
 * Picks the settings by kind. The field t serves several kinds: the words of a text, the number of
 * a barcode and the heading of a card.
 */
function KindPanel(props: ElementPanelProps) {
  const { element, onChange } = props;
  if (element.k === "text") return <TextPanel {...props} />;
  if (element.k === "card") return <CardPanel {...props} />;
  if (element.k === "frm") return <FramePanel {...props} />;
  if (element.k === "rect") return <RectanglePanel {...props} />;
  if (element.k === "bar")
    return (
      <TextField
        label="رقم الباركود (12 أو 13 رقم، EAN-13)"
        inputMode="numeric"
        dir="ltr"
        value={element.t ?? ""}
        onChange={(t) => onChange({ t })}
      />
    );
  // What is left is a picture, which has no settings of its own; the general buttons below still
  // apply to it.
  return null;
}

function TextPanel({ element, onChange }: ElementPanelProps) {
  // These defaults are what the controls count from: pressing the larger-font button on a text
  // without sz stores 5.5. Size moves by 0.5 and stops at 1 going down, with no upper stop here.
  // The value of fnt is a position in designFontNames, so reordering that table would change the
  // font of designs already made.
  const { t = "", sz = 5, b, fnt = 0, al = "r", col = "#111111" } = element;
  return (
    <>
      <TextField label="النص" rows={3} value={t} onChange={(text) => onChange({ t: text })} />
      <div className="tx-pad is-three">
        <PlainButton variant="secondary" onClick={() => onChange({ sz: Math.max(1, sz - 0.5) })}>
          حجم الخط -
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => onChange({ sz: sz + 0.5 })}>
          حجم الخط +
        </PlainButton>
        <PlainButton variant="secondary" selected={Boolean(b)} onClick={() => onChange({ b: !b })}>
          <b>عريض</b>
        </PlainButton>
      </div>
      <Chips
        label="الخط"
        value={String(fnt)}
        onChange={(font) => onChange({ fnt: Number(font) })}
        options={designFontNames.map((name, i) => ({
          value: String(i),
          label: (
            <span style={{ fontFamily: designFontFamily(i, "inherit") } as CSSProperties}>
              {name}
            </span>
          ),
        }))}
      />
      {/* Right stands at the right, in English too. */}
      <div dir="rtl">
        <Segments
          label="المحاذاة"
          value={al}
          onChange={(side) => onChange({ al: side })}
          options={[
            { value: "r", label: "يمين" },
            { value: "c", label: "وسط" },
            { value: "l", label: "شمال" },
          ]}
        />
      </div>
      <Part title="لون الخط">
        <ColourSwatches v={col} f={(colour) => onChange({ col: colour })} />
      </Part>
    </>
  );
}

/**
 * The palette is stored as its position in productCardPalettes, so new palettes belong at the end:
 * putting one in front would recolour existing cards. Without cv the card counts as a table, and
 * without pal it takes palette 0.
 */
const CardPanel = ({ element, onChange }: ElementPanelProps) => (
  <>
    <Chips
      label="التصميم"
      value={element.cv ?? "tbl"}
      onChange={(cv) => onChange({ cv })}
      options={[
        { value: "tbl", label: "جدول" },
        { value: "ctr", label: "بطاقة في النص" },
        { value: "strip", label: "شريط" },
        { value: "wide", label: "ملصق عريض" },
      ]}
    />
    <Chips
      label="الألوان"
      value={String(element.pal ?? 0)}
      onChange={(pal) => onChange({ pal: Number(pal) })}
      options={productCardPalettes.map(({ name }, i) => ({ value: String(i), label: name }))}
    />
    <TextField
      label="عنوان البطاقة (اختياري)"
      value={element.t ?? ""}
      onChange={(t) => onChange({ t })}
    />
  </>
);

function FramePanel({ element, onChange }: ElementPanelProps) {
  // As with fonts, fs is a position in frameStyleNames, and the chips turn it into a string and
  // back. The border moves by 1 between 1 and 12, so a frame can't be thinned away to nothing.
  const { fs = 0, col = "#17345c", bd = 3 } = element;
  return (
    <>
      <Part title="شكل الإطار">
        <Chips
          label="شكل الإطار"
          value={String(fs)}
          onChange={(style) => onChange({ fs: Number(style) })}
          options={frameStyleNames.map((name, i) => ({ value: String(i), label: name }))}
        />
      </Part>
      <Part title="اللون">
        <ColourSwatches v={col} f={(colour) => onChange({ col: colour })} />
      </Part>
      <div className="tx-even">
        <PlainButton variant="secondary" onClick={() => onChange({ bd: Math.min(12, bd + 1) })}>
          أسمك
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => onChange({ bd: Math.max(1, bd - 1) })}>
          أرفع
        </PlainButton>
      </div>
    </>
  );
}

function RectanglePanel({ element, onChange }: ElementPanelProps) {
  // Corners move by 10 between 0 and 50: from 45 the next press gives 50, not 55, and 50 is the
  // value the ready oval starts with. Here bd works as a switch between 0 and 4, unlike a frame's,
  // which is set in steps; a rectangle without bd has no border.
  const { bg = "#cccccc", rd = 0, bd = 0 } = element;
  return (
    <>
      <Part title="اللون">
        <ColourSwatches v={bg} f={(colour) => onChange({ bg: colour })} />
      </Part>
      <div className="tx-pad is-three">
        <PlainButton variant="secondary" onClick={() => onChange({ rd: Math.min(50, rd + 10) })}>
          أركان مدورة +
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => onChange({ rd: Math.max(0, rd - 10) })}>
          -
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => onChange({ bd: bd ? 0 : 4 })}>
          {bd ? "شيل الإطار" : "إطار"}
        </PlainButton>
      </div>
    </>
  );
}
