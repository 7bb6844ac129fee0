import type { ExtraLine, ProductFieldKey, ProductFields } from "../core/records/studio.ts";
import { PlainButton } from "../kit/PlainButton.tsx";
import { TextField } from "../kit/TextField.tsx";
import { productCardFields } from "./cards/productFields.ts";

interface ProductFieldsEditorProps {
  f: ProductFields;
  onField: (key: ProductFieldKey, text: string) => void;
}

const longFields = new Set<ProductFieldKey>(["email", "mobile", "addr", "bar"]);

/** One field a caption, each printed only when it is filled in. */
export const ProductFieldsEditor = ({ f, onField }: ProductFieldsEditorProps) => (
  <div className="tx-fields tx-product">
    {productCardFields.map(([key, caption]) => (
      <TextField
        key={key}
        className={longFields.has(key) ? "is-long" : undefined}
        label={caption}
        value={f[key] ?? ""}
        onChange={(text) => onField(key, text)}
      />
    ))}
  </div>
);

interface ExtraLinesEditorProps {
  x: readonly ExtraLine[];
  onChange: (lines: ExtraLine[]) => void;
}

export function ExtraLinesEditor({ x, onChange }: ExtraLinesEditorProps) {
  const set = (place: number, change: Partial<ExtraLine>) =>
    onChange(x.map((line, i) => (i === place ? { ...line, ...change } : line)));
  return (
    <>
      {x.map(({ l, v }, i) => (
        // Known by its place, and by how many there are: the next line never comes under the same button.
        <div key={`${i}/${x.length}`} className="tx-extra">
          <TextField label="بند إضافي" value={l} onChange={(text) => set(i, { l: text })} />
          <TextField label="القيمة" value={v} onChange={(text) => set(i, { v: text })} />
          <PlainButton
            variant="ghost"
            compact
            onClick={() => onChange(x.filter((_, place) => place !== i))}
          >
            شيل
          </PlainButton>
        </div>
      ))}
      <div className="tx-actions">
        <PlainButton variant="secondary" compact onClick={() => onChange([...x, { l: "", v: "" }])}>
          + بند إضافي
        </PlainButton>
      </div>
    </>
  );
}
