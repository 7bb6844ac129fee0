import { Button } from "../../core/forms/Button.tsx";
import { StoredNumberField } from "../../core/forms/StoredNumberField.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { langPrefs } from "../../core/language/language.ts";
import { translateFor } from "../../core/language/translate.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { areBoundsComplete } from "./taxFigures.ts";
import { defaultTaxSettings, type TaxSettings } from "./taxSettings.ts";

interface RatesFormProps {
  settings: TaxSettings;
  /** Saves the given fields alone. */
  onChange: (fields: Partial<TaxSettings>) => void;
}

/** One of a list replaced, or taken out without a new one. */
const withRow = <Row,>(rows: readonly Row[], place: number, row?: Row): Row[] =>
  rows.flatMap((other, i) => (i === place ? (row ? [row] : []) : [other]));

/** Our own kinds speak the language of the screen, those that were typed stay as they are. */
const nameOf = (kind: string) =>
  defaultTaxSettings.wh.some(({ n }) => n === kind) ? translateFor(langPrefs.app, kind) : kind;

/** The rates that the user took from an official source. */
export function RatesForm({ settings, onChange }: RatesFormProps) {
  const { ent, br, wh } = settings;
  const rate = (field: "pr" | "pay" | "sie" | "sic" | "re" | "mt", label: string) => (
    <StoredNumberField
      label={label}
      value={settings[field]}
      onCommit={(text) => onChange({ [field]: text })}
      unit="%"
    />
  );
  return (
    <>
      <ChoiceRow
        label="نوع الممول"
        value={ent}
        onChange={(value) => onChange({ ent: value })}
        options={[
          { value: "ind", label: "فرد" },
          { value: "co", label: "شركة" },
        ]}
      />
      {rate("pr", "شركة: نسبة ضريبة الأرباح")}
      <h3>شرائح الأفراد</h3>
      {!areBoundsComplete(br) && (
        <p className="tx-soft">اكتب نهاية كل شريحة عشان الحساب يكمل. آخر شريحة مالهاش نهاية.</p>
      )}
      {br.map((bracket, i) => (
        // A bracket is known by its place alone, and by how many there are: what is typed stays with its own.
        <div key={`${i}/${br.length}`} className="tx-tax-row">
          {i < br.length - 1 ? (
            <StoredNumberField
              label={`شريحة فرد ${i + 1}: حتى`}
              value={bracket.u}
              onCommit={(u) => onChange({ br: withRow(br, i, { ...bracket, u }) })}
            />
          ) : (
            <p>{`شريحة فرد ${i + 1}: كل اللي بعد كده`}</p>
          )}
          <StoredNumberField
            label="النسبة"
            value={bracket.r}
            onCommit={(r) => onChange({ br: withRow(br, i, { ...bracket, r }) })}
            unit="%"
          />
          {br.length > 1 && (
            <RemoveButton label="شيل الشريحة" onClick={() => onChange({ br: withRow(br, i) })} />
          )}
        </div>
      ))}
      <div className="tx-actions">
        <Button
          variant="secondary"
          compact
          onClick={() => onChange({ br: [...br, { u: "", r: "" }] })}
        >
          زوّد شريحة
        </Button>
      </div>
      <h3>الخصم والإضافة</h3>
      {wh.map((category, i) => (
        <div key={`${i}/${wh.length}`} className="tx-tax-row">
          <TextField
            label="نوع التعامل"
            value={nameOf(category.n)}
            onChange={(n) => onChange({ wh: withRow(wh, i, { ...category, n }) })}
          />
          <StoredNumberField
            label="النسبة"
            value={category.r}
            onCommit={(r) => onChange({ wh: withRow(wh, i, { ...category, r }) })}
            unit="%"
          />
          {wh.length > 1 && (
            <RemoveButton label="شيل النوع" onClick={() => onChange({ wh: withRow(wh, i) })} />
          )}
        </div>
      ))}
      <div className="tx-actions">
        <Button
          variant="secondary"
          compact
          onClick={() => onChange({ wh: [...wh, { n: "", r: "" }] })}
        >
          زوّد نوع
        </Button>
      </div>
      <h3>نسب تانية</h3>
      <div className="tx-fields">
        {rate("pay", "نسبة ضريبة المرتبات")}
        {rate("sie", "حصة العامل في التأمينات")}
        {rate("sic", "حصة صاحب العمل في التأمينات")}
        {rate("mt", "خصم من القيمة الإيجارية")}
        {rate("re", "نسبة الضريبة العقارية")}
      </div>
    </>
  );
}

const RemoveButton = ({ label, onClick }: { label: string; onClick: () => void }) => (
  <button type="button" className="tx-iconbtn" aria-label={label} onClick={onClick}>
    <Glyph n="x" />
  </button>
);
