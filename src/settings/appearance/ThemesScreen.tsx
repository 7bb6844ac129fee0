/*
 * Puts ready themes and the font choice beside the appearance centre, all working on the same `p`
 * and `set`. A ready theme is a bundle of look, palette and mode laid over the current record, so
 * density, font and switched-off features survive it. Which theme is current is not stored but
 * worked out from the record on each render, so changing a colour further down takes the mark away
 * by itself.
 */
import { Group } from "../../kit/Group.tsx";
import { Door, Doors } from "../Door.tsx";
import { AppearanceCenter } from "./AppearanceCenter.tsx";
import { withoutChoice } from "./appearancePrefs.ts";
import { paletteOf } from "./colours.ts";
import type { AppearanceProps } from "./LookCard.tsx";
import { PaletteStripes } from "./PaletteStripes.tsx";
import { fontCatalogue, themePresets } from "./themeTables.ts";

/** Ready themes and fonts on top of the appearance centre. */
export const ThemesScreen = ({ p, set }: AppearanceProps) => (
  <div className="tx-cols">
    <div className="tx-stack">
      <Group label="الموضوعات" heading>
        <p>
          اختار موضوع جاهز بضغطة واحدة (الشكل واللون والوضع الفاتح أو الداكن). مفيش أي تغيير في
          بياناتك، وتقدر ترجع لأي موضوع تاني أو تظبط كل حاجة بنفسك من تحت.
        </p>
        <div className="tx-looks is-wide">
          {themePresets.map(({ id, title, description, ...preset }) => {
            // `preset` is what remains of the entry after id, title and description. It is spread
            // into the record on a click, so a further field added to the entries of
            // `themePresets` would end up in the preferences too.
            const isActive = isPresetActive(p, preset);
            // The click empties `cc` and `ca` because `isPresetActive` accepts no own colours; if
            // they stayed, the theme just chosen would not be marked as current. For example, a
            // preset of look "navy", theme "nile" and mode "dark" is marked right after the press.
            return (
              <button
                key={id}
                type="button"
                className="tx-look"
                aria-pressed={isActive}
                onClick={() => set({ ...p, ...preset, cc: "", ca: "" })}
              >
                <span className={preset.dark === "dark" ? "tx-sample is-dark" : "tx-sample"}>
                  <PaletteStripes palette={paletteOf(preset.theme)} />
                </span>
                <b>{title}</b>
                <small>{description}</small>
                {isActive && <small className="tx-tag">الحالي</small>}
              </button>
            );
          })}
        </div>
      </Group>
      <Doors>
        <Door
          icon="note"
          title="الخط"
          value={fontCatalogue.find(({ id }) => id === activeFont(p))?.title}
        >
          <Group label="الخط" heading>
            <p>
              اختار شكل الخط العربي وغيّره في أي وقت. الخطوط المزخرفة بتتطبق على العناوين بس، والنص
              بيفضل بالخط الأساسي عشان يتقري بسهولة. الخطوط مجمّعة جوه البرنامج وبتشتغل من غير نت.
              الفواتير والتقارير المطبوعة (PDF) ليها خط ثابت موحّد ما بيتغيرش.
            </p>
            <div className="tx-looks is-wide">
              {fontCatalogue.map(({ id, title, description, headingsOnly }) => (
                <button
                  key={id}
                  type="button"
                  className={`tx-look tx-fnt-${id}`}
                  aria-pressed={id === activeFont(p)}
                  onClick={() => set(id === "s" ? withoutChoice(p, "fnt") : { ...p, fnt: id })}
                >
                  <b>{title}</b>
                  <span>فاتورة بيع رقم 1250 · 3,450.50 ج</span>
                  <small>{`${description} · ${headingsOnly ? "عناوين" : "كل البرنامج"}`}</small>
                </button>
              ))}
            </div>
          </Group>
        </Door>
      </Doors>
    </div>
    <aside className="tx-stack">
      <Doors>
        <AppearanceCenter p={p} set={set} />
      </Doors>
    </aside>
  </div>
);

/**
 * The fields that decide whether a ready theme is current. Density and font are left out, so
 * changing them keeps the mark.
 */
type Preset = Pick<AppearanceProps["p"], "look" | "theme" | "dark">;

/** A mode that follows the device belongs to no preset. */
export const isPresetActive = (p: AppearanceProps["p"], { look, theme, dark }: Preset) =>
  (p.look || "orig") === look &&
  p.theme === theme &&
  !p.cc &&
  !p.ca &&
  (p.dark || "light") === dark;

/**
 * The font to mark as chosen. A missing or unknown `fnt` counts as "s", which is why choosing "s"
 * removes the field instead of storing it: the record then equals one in which no font was ever
 * picked.
 */
const activeFont = ({ fnt }: AppearanceProps["p"]) =>
  fontCatalogue.find(({ id }) => id === fnt)?.id ?? "s";
