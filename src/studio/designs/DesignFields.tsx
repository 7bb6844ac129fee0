import { memo } from "react";

import { StoredNumberField } from "../../core/forms/StoredNumberField.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { PackageShape, PrintDesign } from "../../core/records/studio.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { captionLanguages } from "../cards/ProductCardsScreen.tsx";
import { ColourSwatches } from "../ColourSwatches.tsx";
import { Part } from "../Part.tsx";
import { Pick, PicturePicks } from "../PicturePicks.tsx";
import { StudioIcon } from "../StudioIcon.tsx";
import { shapeTitle } from "../words.ts";
import { sizeChange } from "./designChanges.ts";
import { packageShapes } from "./packageTables.ts";

export const shapeLabel = (shape: PackageShape) =>
  Object.hasOwn(packageShapes, shape) ? packageShapes[shape].label : "";

interface ShapePicksProps {
  value?: PackageShape;
  onPick: (shape: PackageShape) => void;
}

export const ShapePicks = ({ value, onPick }: ShapePicksProps) => (
  <PicturePicks className="is-six">
    {Object.entries(packageShapes).map(([key, { label }]) => {
      const shape = key as PackageShape;
      return (
        <Pick
          key={key}
          picture={<StudioIcon n={shape} />}
          {...(value && { isOn: shape === value })}
          onClick={() => onPick(shape)}
        >
          {label}
        </Pick>
      );
    })}
  </PicturePicks>
);

interface DesignFieldsProps {
  design: PrintDesign;
  onChange: (fields: Partial<PrintDesign>) => void;
}

/** The design's own data: two lines on a phone, so that the paper comes first. */
export const DesignFields = memo(({ design, onChange }: DesignFieldsProps) => {
  const { name, cust, prod, shape, mw, mh, bg, lg } = design;
  return (
    <details className="tx-group tx-unfold" open={matchMedia("(min-width: 1000px)").matches}>
      <summary>
        <span>
          <b>
            {"تصميم: "}
            <bdi data-nolang="1">{name}</bdi>
          </b>
          <small>
            <span>{shapeLabel(shape)}</span>
            {" · "}
            <bdi>{`${mw}×${mh}`}</bdi> مم
            {cust && <span data-nolang="1">{` · ${cust}`}</span>}
          </small>
        </span>
        <Glyph n="dn" s={20} />
      </summary>
      <div className="tx-unfold-in">
        <p className="tx-soft">كل اللي بتكتبه وبتحرّكه بيتحفظ لوحده.</p>
        <div className="tx-fields tx-product">
          <TextField
            label="اسم التصميم"
            value={name}
            onChange={(text) => onChange({ name: text })}
          />
          <TextField label="العميل" value={cust} onChange={(text) => onChange({ cust: text })} />
          <TextField label="المنتج" value={prod} onChange={(text) => onChange({ prod: text })} />
        </div>
        <Part title={shapeTitle}>
          <ShapePicks value={shape} onPick={(picked) => onChange({ shape: picked })} />
        </Part>
        <div className="tx-fields is-pair">
          <SizeField
            label="العرض (مم)"
            value={mw}
            onChange={(size) => onChange(sizeChange(design, { mw: size }))}
          />
          <SizeField
            label="الارتفاع (مم)"
            value={mh}
            onChange={(size) => onChange(sizeChange(design, { mh: size }))}
          />
        </div>
        <Part title="خلفية التصميم">
          <ColourSwatches v={bg} f={(colour) => onChange({ bg: colour })} />
        </Part>
        <Part title="لغة عناوين البيانات">
          <Segments
            label="لغة عناوين البيانات"
            value={lg}
            onChange={(language) => onChange({ lg: language })}
            options={captionLanguages}
          />
        </Part>
      </div>
    </details>
  );
});

const smallest = 20;

interface SizeFieldProps {
  label: string;
  value: number;
  onChange: (size: number) => void;
}

const SizeField = ({ label, value, onChange }: SizeFieldProps) => (
  <StoredNumberField
    label={label}
    unit="مم"
    value={String(value)}
    onCommit={(text) => onChange(Math.max(smallest, typedAmount(text)))}
  />
);
