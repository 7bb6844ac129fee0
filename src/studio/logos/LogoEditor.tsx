/*
 * Draws the form in which one logo is put together, with a large preview that follows each change.
 * It holds no state: the logo and the ideas come in as props, a control sends just the fields it
 * changes through onChange, and the parent merges them and renders again. Small previews are made
 * by laying one choice over the current logo, so they change along with its colours and texts.
 * Saving goes through exportLogo, whose answer is passed to onMsg.
 */
import { Button } from "../../core/forms/Button.tsx";
import type { Tell } from "../../core/messages.ts";
import type { Logo } from "../../core/records/studio.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { ColourSwatches } from "../ColourSwatches.tsx";
import { Part } from "../Part.tsx";
import { Pick, PicturePicks } from "../PicturePicks.tsx";
import { shapeTitle } from "../words.ts";
import { exportLogo } from "./exportLogo.ts";
import { type LogoLook, randomLogoLook } from "./logoIdeas.ts";
import { LogoPicture } from "./LogoPicture.tsx";
import { firstCharacters, logoShapeGroup } from "./logoSvg.ts";
import {
  logoBackgrounds,
  logoColorPairs,
  logoFonts,
  logoIcons,
  logoLayouts,
  logoShapeNames,
} from "./logoTables.ts";

/**
 * The parent owns all that is shown here, so closing, copying and deleting are only reported to
 * it, and it decides what opens next.
 */
interface LogoEditorProps {
  logo: Logo;
  /**
   * Looks without texts; they are laid over the current logo when drawn. An empty list hides the
   * whole grid.
   */
  ideas: readonly LogoLook[];
  setIdeas: (ideas: readonly LogoLook[]) => void;
  /**
   * Takes only the fields that differ. The parent spreads them over the logo, so whatever is left
   * out keeps its value, and a whole logo need not be sent.
   */
  onChange: (fields: Partial<Logo>) => void;
  onMsg: Tell;
  onClose: () => void;
  onCopy: () => void;
  onDelete: () => void;
}

/**
 * Each field serves twice: to read the colour from the logo and as the key of the change sent
 * back. "as const" keeps the names literal, so logo[field] is known to be one of these three. The
 * background is not among them, because it is chosen from a list of its own.
 */
const colours = [
  { field: "c1", label: "اللون الأساسي" },
  { field: "c2", label: "لون التفصيل" },
  { field: "c3", label: "لون الحروف أو الأيقونة جوه الشكل" },
] as const;

/**
 * The values are stored in the logo's inner field. "icon" also opens the grid of icons further
 * down; with the other two it is hidden, but ico is left alone, so going back to "icon" brings the
 * earlier one again.
 */
const inners = [
  { value: "ini", label: "حروف" },
  { value: "icon", label: "أيقونة" },
  { value: "none", label: "فاضي" },
] as const;

/**
 * The chips work with strings while the logo stores a number, so a place travels as text and is
 * turned back with Number. The third name, for example, gets "2" and is saved as fnt 2. The order
 * of the names therefore must be that of the table.
 */
const numbered = (names: readonly string[]) =>
  names.map((label, place) => ({ value: String(place), label }));
/**
 * Made once for the module, as the table of fonts does not depend on the logo.
 */
const fontChips = numbered(logoFonts.map(([name]) => name));

/** One logo: its picture, and every choice it is made of. */
export function LogoEditor(props: LogoEditorProps) {
  const { logo, ideas, setIdeas, onChange, onMsg, onClose, onCopy, onDelete } = props;
  // Nothing waits for the promise, hence the void. exportLogo turns errors from drawing or sharing
  // into a refusal, so these reach onMsg as well. The file is made from the logo as it was at the
  // click.
  const share = (kind: "png" | "svg") => void exportLogo(logo, kind).then(onMsg);
  // A picture to pick is the current logo with one field replaced, which is what a click on it
  // then sends. The shapes are the exception: they are drawn with inner "none", to show the
  // outline alone, but a click sends only shp and leaves the inside as it is. The letters are cut
  // to 3 on the way in, so a longer text is never passed on from that field.
  return (
    <>
      <div>
        <PlainButton variant="ghost" compact onClick={onClose}>
          رجوع للوجوهات
        </PlainButton>
      </div>
      <div className="tx-studio">
        <Group
          className="tx-bench is-logo"
          label={
            <>
              {"لوجو: "}
              <bdi data-nolang="1">{logo.name}</bdi>
            </>
          }
          heading
        >
          <LogoPicture logo={logo} alt="معاينة اللوجو" className="tx-logo-view" />
        </Group>
        <Group label="الكلام" heading>
          <div className="tx-fields">
            <TextField
              label="اسم الشركة"
              value={logo.name}
              onChange={(name) => onChange({ name })}
            />
            <TextField
              label="سطر تحت الاسم (اختياري)"
              value={logo.tag}
              onChange={(tag) => onChange({ tag })}
            />
            <TextField
              label="الحروف جوه الشكل (اختياري، افتراضي أول حرفين)"
              value={logo.ini}
              onChange={(ini) => onChange({ ini: firstCharacters(ini, 3) })}
            />
          </div>
        </Group>
        <Group label="أفكار سريعة" heading>
          <div className="tx-actions">
            <PlainButton
              variant="secondary"
              onClick={() => setIdeas(Array.from({ length: 12 }, randomLogoLook))}
            >
              اقترح 12 شكل
            </PlainButton>
          </div>
          {ideas.length > 0 && (
            <div className="tx-ideas">
              {ideas.map((look, place) => (
                <button
                  key={place}
                  type="button"
                  onClick={() => {
                    // A look has colours, layout, shape, inside, icon, font and background, but no
                    // id, name, tag or letters. Merged into the logo it leaves those untouched,
                    // and the result is just what the picture showed, which was drawn with the
                    // same merge.
                    onChange(look);
                    // One choice ends the round: the grid disappears until new ideas are asked
                    // for. As the list is only ever replaced as a whole, the place of an idea is
                    // enough as its key.
                    setIdeas([]);
                  }}
                >
                  <LogoPicture logo={{ ...logo, ...look }} alt={`فكرة ${place + 1}`} />
                </button>
              ))}
            </div>
          )}
        </Group>
        <Group label="التصميم" heading>
          <Part title="ترتيب اللوجو">
            <PicturePicks className="is-line" size={104}>
              {logoLayouts.map(({ value, label }) => (
                <Pick
                  key={value}
                  picture={<LogoPicture logo={{ ...logo, lay: value }} className="is-layout" />}
                  isOn={logo.lay === value}
                  onClick={() => onChange({ lay: value })}
                >
                  {label}
                </Pick>
              ))}
            </PicturePicks>
          </Part>
          <Part title={shapeTitle}>
            <PicturePicks className="is-line" size={84}>
              {logoShapeNames.map(({ name }, shp) => (
                <Pick
                  key={name}
                  picture={<Drawn logo={{ ...logo, shp, inner: "none" }} />}
                  isOn={logo.shp === shp}
                  onClick={() => onChange({ shp })}
                >
                  {name}
                </Pick>
              ))}
            </PicturePicks>
          </Part>
          <Part title="جوه الشكل">
            <Segments
              label="جوه الشكل"
              value={logo.inner}
              onChange={(inner) => onChange({ inner })}
              options={inners}
            />
          </Part>
          {logo.inner === "icon" && (
            <PicturePicks size={72}>
              {logoIcons.map(([name, outline], ico) => (
                <Pick
                  key={name}
                  picture={
                    <svg viewBox="0 0 24 24" aria-hidden="true">
                      <path d={outline} />
                    </svg>
                  }
                  isOn={logo.ico === ico}
                  onClick={() => onChange({ ico })}
                >
                  {name}
                </Pick>
              ))}
            </PicturePicks>
          )}
          <Part title="الخط">
            <Chips
              label="الخط"
              options={fontChips}
              value={String(logo.fnt)}
              onChange={(fnt) => onChange({ fnt: Number(fnt) })}
            />
          </Part>
        </Group>
        <Group label="الألوان" heading>
          <Part title="ألوان جاهزة">
            <div className="tx-chips">
              {logoColorPairs.map(({ name, ...pair }) => (
                <button
                  key={name}
                  type="button"
                  className="tx-chip"
                  aria-pressed={pair.c1 === logo.c1 && pair.c2 === logo.c2 && pair.c3 === logo.c3}
                  onClick={() => onChange(pair)}
                >
                  <i className="tx-dot" style={{ background: pair.c1 }} />
                  <i className="tx-dot" style={{ background: pair.c2 }} />
                  {name}
                </button>
              ))}
            </div>
          </Part>
          {colours.map(({ field, label }) => (
            <Part key={field} title={label}>
              <ColourSwatches v={logo[field]} f={(colour) => onChange({ [field]: colour })} />
            </Part>
          ))}
          <Part title="الخلفية">
            <Segments
              label="الخلفية"
              value={logo.bg}
              onChange={(bg) => onChange({ bg })}
              options={logoBackgrounds}
            />
          </Part>
          <p className="tx-soft">
            الخطوط بتتعرض بخطوط الجهاز، فشكل الخط ممكن يختلف شوية من جهاز لجهاز. لو عايز الشكل ثابت
            احفظه صورة PNG.
          </p>
        </Group>
        <div className="tx-actions">
          <PlainButton onClick={() => share("png")}>حفظ / مشاركة PNG</PlainButton>
          <PlainButton variant="secondary" onClick={() => share("svg")}>
            حفظ / مشاركة SVG
          </PlainButton>
          <PlainButton variant="secondary" onClick={onCopy}>
            نسخ اللوجو
          </PlainButton>
          <Button variant="danger" onClick={onDelete}>
            مسح اللوجو
          </Button>
        </div>
      </div>
    </>
  );
}

/** One of the shapes in the logo's own colours. */
const Drawn = ({ logo }: { logo: Logo }) => (
  <svg
    viewBox="-1.1 -1.1 2.2 2.2"
    className="is-shape"
    aria-hidden="true"
    dangerouslySetInnerHTML={{ __html: logoShapeGroup(logo, 0, 0, 1) }}
  />
);
