/*
 * Edits look, palette, own colours, mode and density of one preferences record. Each control
 * copies `p`, changes its own fields and passes the result to `set`, so the card holds no draft
 * and shows a change once the new `p` comes back. Palette and own colours exclude each other:
 * choosing a palette empties `cc` and `ca`, and choosing an own colour turns the theme to
 * "custom".
 */
import type { AppearancePrefs } from "../../core/records/appearance.ts";
import { Group } from "../../kit/Group.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { isHexColor } from "./colours.ts";
import { PaletteStripes } from "./PaletteStripes.tsx";
import { lookCatalogue, themePalettes } from "./themeTables.ts";

export interface AppearanceProps {
  p: AppearancePrefs;
  /** Takes a whole record, which is stored and shown at once. */
  set: (prefs: AppearancePrefs) => void;
}

/** Look, palette, own colours, mode and density. */
export function LookCard({ p, set }: AppearanceProps) {
  // `Object.hasOwn` keeps inherited names out: with a theme of "constructor" a plain lookup would
  // find a function instead of a palette. A theme without an entry leaves this undefined, and the
  // fixed colours below step in.
  const palette = Object.hasOwn(themePalettes, p.theme) ? themePalettes[p.theme] : undefined;
  // A valid own colour comes first, then the palette's, then a fixed one, so the colour input gets
  // a full "#rrggbb" value. This is also what gets stored as `cc` when only the accent is picked:
  // under "nile" with no own colours, picking #ff0000 stores theme "custom", `cc` #1c5f8f and `ca`
  // #ff0000, and the main colour stays as it was.
  const main = isHexColor(p.cc) ? p.cc : (palette?.g ?? "#0f5f52");
  const accent = isHexColor(p.ca) ? p.ca : (palette?.au ?? "#c99a2e");
  return (
    <Group label="مركز التحكم بالمظهر" heading>
      <div className="tx-preview" aria-hidden="true">
        <span className="is-dark">طبريكسو</span>
        <span className="is-main">زر أساسي</span>
        <span className="is-accent">تمييز</span>
      </div>
      <fieldset aria-label="الشكل">
        <b>الشكل</b>
        <div className="tx-looks">
          {lookCatalogue.map(({ id, title, description }) => (
            <button
              key={id}
              type="button"
              className="tx-look"
              aria-pressed={id === (p.look || "orig")}
              onClick={() => set({ ...p, look: id })}
            >
              <span className="tx-swatch" data-look={id}>
                <i />
                <i />
                <i />
              </span>
              <b>{title}</b>
              <small>{description}</small>
            </button>
          ))}
        </div>
      </fieldset>
      <fieldset className="tx-looks" aria-label="الألوان">
        {Object.entries(themePalettes).map(([key, colours]) => (
          <button
            key={key}
            type="button"
            className="tx-look"
            aria-pressed={key === p.theme}
            onClick={() => set({ ...p, theme: key, cc: "", ca: "" })}
          >
            <PaletteStripes palette={colours} />
            <b>{colours.n}</b>
          </button>
        ))}
      </fieldset>
      <fieldset aria-label="لون مخصص">
        <b>لون مخصص</b>
        <div className="tx-fields is-pair">
          <ColourField
            label="اللون الأساسي"
            value={main}
            onChange={(cc) => set({ ...p, theme: "custom", cc })}
          />
          <ColourField
            label="لون التمييز"
            value={accent}
            // An accent of one's own never comes without a main colour.
            onChange={(ca) => set({ ...p, theme: "custom", cc: main, ca })}
          />
        </div>
      </fieldset>
      <div>
        <small className="tx-soft">الوضع</small>
        <Segments
          label="الوضع"
          value={p.dark}
          onChange={(dark) => set({ ...p, dark })}
          options={[
            { value: "light", label: "فاتح" },
            { value: "dark", label: "داكن" },
            { value: "auto", label: "تلقائي" },
          ]}
        />
      </div>
      <div>
        <small className="tx-soft">الكثافة</small>
        <Segments
          label="الكثافة"
          value={p.dens}
          onChange={(dens) => set({ ...p, dens })}
          options={[
            { value: "normal", label: "عادي" },
            { value: "compact", label: "مضغوط" },
          ]}
        />
      </div>
    </Group>
  );
}

interface ColourFieldProps {
  label: string;
  /**
   * Must be "#" and six hexadecimal digits; a browser's colour input shows black for text it can't
   * read.
   */
  value: string;
  /**
   * React calls this while the user moves through the browser's colour picker, so one choice can
   * bring many calls, and each builds a new record.
   */
  onChange: (colour: string) => void;
}

const ColourField = ({ label, value, onChange }: ColourFieldProps) => (
  <label className="tx-field">
    <span>{label}</span>
    <input
      type="color"
      className="tx-input is-colour"
      value={value}
      onChange={(event) => onChange(event.target.value)}
    />
  </label>
);
