/*
 * Shows the finer settings of the chosen element: its place on the page, opacity, gradient, slant
 * and letter spacing. It holds no state; each control works out a new value from the element it
 * was given and sends just the changed fields through onChange. The gradient controls appear for
 * rectangles and the font controls for text, while alignment, opacity and duplication are there
 * for every kind.
 */
import { memo } from "react";

import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { ColourSwatches } from "../ColourSwatches.tsx";
import { Part } from "../Part.tsx";
import type { ElementPanelProps } from "./ChosenElement.tsx";
import { alignOnPage, type PagePlace } from "./elementGeometry.ts";

/**
 * Listed from right to left, and the row is set rtl to match, so each button stands on the side it
 * aligns to. The render compares rows with this very array to decide that, so it must be passed on
 * as it is, not as a copy.
 */
const across: readonly [PagePlace, string][] = [
  ["r", "يمين"],
  ["c", "وسط أفقي"],
  ["l", "شمال"],
];
const down: readonly [PagePlace, string][] = [
  ["t", "فوق"],
  ["m", "وسط رأسي"],
  ["b", "تحت"],
];

/**
 * Angles in degrees, kept as strings because the chips compare strings; the panel converts them
 * with String and Number. By these labels 0 runs left to right and 90 top to bottom, unlike a CSS
 * linear-gradient, where 0 points up.
 */
const gradients = [
  { value: "90", label: "فوق لتحت" },
  { value: "270", label: "تحت لفوق" },
  { value: "0", label: "شمال ليمين" },
  { value: "180", label: "يمين لشمال" },
  { value: "45", label: "قطري" },
];

interface AdvancedFormatProps extends ElementPanelProps {
  onDuplicate: () => void;
}

export const AdvancedFormat = memo(({ element, onChange, onDuplicate }: AdvancedFormatProps) => {
  // Defaults stand in for fields the element lacks and are not written back until a control is
  // used. Opacity is kept as a fraction and shown as a whole percentage: 0.75 becomes "75", and
  // the rounding removes float remainders that would match no option. A gradient has no switch of
  // its own: it counts as on while bg2 is set, and turning it on without a colour starts from
  // white. Letter spacing moves by 1 and stays between -5 and 30.
  const { k, op = 1, bg2, gd = 90, it, ls = 0 } = element;
  return (
    <Group label="تنسيق متقدم للعنصر" heading>
      <Part title="محاذاة على الصفحة">
        {[across, down].map((places) => (
          // Right stands at the right, in English too.
          <div
            key={places[0]?.[0]}
            className="tx-pad is-three"
            dir={places === across ? "rtl" : undefined}
          >
            {places.map(([place, label]) => (
              <PlainButton
                key={place}
                variant="secondary"
                onClick={() => onChange(alignOnPage(element, place))}
              >
                {label}
              </PlainButton>
            ))}
          </div>
        ))}
      </Part>
      <Part title="الشفافية">
        <Segments
          label="الشفافية"
          value={String(Math.round(op * 100))}
          onChange={(percent) => onChange({ op: Number(percent) / 100 })}
          options={["100", "75", "50", "25"].map((value) => ({ value, label: `${value}%` }))}
        />
      </Part>
      {k === "rect" && (
        <Part title="تدرج لوني">
          <Segments
            label="تدرج لوني"
            value={bg2 ? "on" : "off"}
            onChange={(choice) => onChange({ bg2: choice === "on" ? bg2 || "#ffffff" : "" })}
            options={[
              { value: "off", label: "بدون" },
              { value: "on", label: "تدرج" },
            ]}
          />
        </Part>
      )}
      {k === "rect" && bg2 && (
        <>
          <Part title="اللون التاني للتدرج">
            <ColourSwatches v={bg2} f={(colour) => onChange({ bg2: colour })} />
          </Part>
          <Part title="اتجاه التدرج">
            <Chips
              label="اتجاه التدرج"
              value={String(gd)}
              onChange={(angle) => onChange({ gd: Number(angle) })}
              options={gradients}
            />
          </Part>
        </>
      )}
      {k === "text" && (
        <Part title="تنسيق الخط">
          <div className="tx-pad is-three">
            <PlainButton
              variant="secondary"
              selected={Boolean(it)}
              onClick={() => onChange({ it: !it })}
            >
              <i>مائل</i>
            </PlainButton>
            <PlainButton variant="secondary" onClick={() => onChange({ ls: Math.max(-5, ls - 1) })}>
              تقارب الحروف -
            </PlainButton>
            <PlainButton variant="secondary" onClick={() => onChange({ ls: Math.min(30, ls + 1) })}>
              تباعد الحروف +
            </PlainButton>
          </div>
          <small className="tx-soft">
            تباعد الحروف بيشتغل مع النص الإنجليزي والأرقام بس، لأن الحروف العربية متصلة.
          </small>
        </Part>
      )}
      <div className="tx-actions">
        <PlainButton variant="secondary" onClick={onDuplicate}>
          تكرار العنصر
        </PlainButton>
      </div>
    </Group>
  );
});
