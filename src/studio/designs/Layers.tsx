import { memo } from "react";

import type { DesignElement } from "../../core/records/studio.ts";
import { Group } from "../../kit/Group.tsx";
import { StudioIcon } from "../StudioIcon.tsx";

const elementKindLabels: Record<DesignElement["k"], string> = {
  text: "نص",
  card: "بيانات المنتج",
  img: "صورة",
  bar: "باركود",
  rect: "شكل",
  frm: "إطار",
};

interface LayersProps {
  els: readonly DesignElement[];
  selectedId: string | undefined;
  onSelect: (id: string) => void;
  onChange: (id: string, fields: Partial<DesignElement>) => void;
  onMove: (id: string, step: 1 | -1) => void;
}

/** All elements, the front one on top. */
export const Layers = memo(({ els, selectedId, onSelect, onChange, onMove }: LayersProps) => (
  <Group label="الطبقات" heading id="studio-layers">
    {els.length === 0 && <p>مفيش عناصر لسه.</p>}
    <ul className="tx-layers">
      {[...els].reverse().map(({ id, k, t, hid, lk }) => (
        <li key={id} className={id === selectedId ? "is-on" : undefined}>
          <button type="button" aria-pressed={id === selectedId} onClick={() => onSelect(id)}>
            <StudioIcon n={k} />
            <span>
              <span>{elementKindLabels[k]}</span>
              {k === "text" && t && (
                <>
                  {": "}
                  <bdi data-nolang="1">{t.slice(0, 16)}</bdi>
                </>
              )}
              {hid && <span>{" (مخفي)"}</span>}
              {lk && <span>{" (مقفول)"}</span>}
            </span>
          </button>
          <button
            type="button"
            aria-label={hid ? "إظهار" : "إخفاء"}
            title={hid ? "إظهار" : "إخفاء"}
            onClick={() => onChange(id, { hid: !hid })}
          >
            <StudioIcon n={hid ? "hidden" : "eye"} />
          </button>
          <button
            type="button"
            aria-label={lk ? "فك" : "قفل"}
            title={lk ? "فك" : "قفل"}
            onClick={() => onChange(id, { lk: !lk })}
          >
            <StudioIcon n={lk ? "lock" : "free"} />
          </button>
          <button type="button" aria-label="لفوق" title="لفوق" onClick={() => onMove(id, 1)}>
            <StudioIcon n="up" />
          </button>
          <button type="button" aria-label="لتحت" title="لتحت" onClick={() => onMove(id, -1)}>
            <StudioIcon n="down" />
          </button>
        </li>
      ))}
    </ul>
    <p className="tx-soft">
      العنصر اللي فوق في القائمة هو اللي قدّام في التصميم. العنصر المقفول مبيتحركش بالغلط.
    </p>
  </Group>
));
