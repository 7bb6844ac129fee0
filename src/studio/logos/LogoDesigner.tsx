/*
 * Shows the shelf of saved logos, or the editor once one of them is open. The list belongs to the
 * parent: each change goes through setRows as a function from the old list to the new one, and the
 * open logo is found again in rows by its id. New and copied logos take the same path through add,
 * which also opens them.
 */
import { useState } from "react";

import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { NewBar } from "../../core/forms/NewBar.tsx";
import type { Tell } from "../../core/messages.ts";
import type { Change } from "../../core/records/change.ts";
import type { Logo } from "../../core/records/studio.ts";
import { newId } from "../../core/values/ids.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { useOpenRecord } from "../useOpenRecord.ts";
import { LogoEditor } from "./LogoEditor.tsx";
import { logoCombinationCount, type LogoLook } from "./logoIdeas.ts";
import { LogoPicture } from "./LogoPicture.tsx";
import { logoColorPairs, logoFonts, logoIcons, logoLayouts, logoShapeNames } from "./logoTables.ts";

interface LogoDesignerProps {
  rows: readonly Logo[];
  /**
   * Its answer tells whether the change was taken; add and the deletion wait for it before they
   * move on.
   */
  setRows: Change<Logo[]>;
  onMsg: Tell;
}

/**
 * A function, so that each logo gets its own id and time. shp, ico and fnt are places in the lists
 * of logoTables.ts: putting those in another order would change logos already saved.
 */
const newLogo = (): Logo => ({
  id: newId("lg"),
  at: Date.now(),
  name: "اسم الشركة",
  tag: "",
  ini: "",
  lay: "stack",
  shp: 1,
  inner: "ini",
  ico: 0,
  fnt: 0,
  c1: "#17345c",
  c2: "#c9a24a",
  c3: "#ffffff",
  bg: "none",
});

/** Logos put together from ready parts. */
export function LogoDesigner({ rows, setRows, onMsg }: LogoDesignerProps) {
  const [open, setOpenId] = useOpenRecord(rows);
  // Kept here and not in the editor, whose key is the logo's id: opening a copy mounts a new
  // editor, and ideas held there would be lost.
  const [ideas, setIdeas] = useState<readonly LogoLook[]>([]);
  const add = (logo: Logo) => {
    // The newest stands first. It is opened only if the list took it, otherwise the id would
    // belong to no row.
    if (setRows((logos) => [logo, ...logos])) setOpenId(logo.id);
  };
  // The hooks stand above this early return, for React needs them in the same order at each
  // render.
  if (open)
    return (
      <LogoEditor
        key={open.id}
        logo={open}
        ideas={ideas}
        setIdeas={setIdeas}
        onChange={(fields) =>
          setRows(
            (logos) => logos.map((logo) => (logo.id === open.id ? { ...logo, ...fields } : logo)),
            { isTyping: true },
          )
        }
        onMsg={onMsg}
        onClose={() => setOpenId("")}
        onCopy={() =>
          add({ ...open, id: newId("lg"), at: Date.now(), name: `${open.name} (نسخة)` })
        }
        onDelete={() => {
          // Asked before anything changes, since the logo does not go to the trash.
          if (!confirmQuestion("اللوجو ده هيتمسح نهائي ومش هيرجع من السلة. تمسحه؟")) return;
          // Filters the list it is given, not the rows of this render, so a change made meanwhile
          // is kept.
          const without = (logos: Logo[]) => logos.filter(({ id }) => id !== open.id);
          // If the deletion is not taken, the editor stays open on the logo.
          if (setRows(without, { done: "اتمسح اللوجو." })) setOpenId("");
        }}
      />
    );
  // Without logos the heading and the shelf are left out, and only the button and the explanation
  // remain.
  return (
    <>
      <NewBar
        label="+ لوجو جديد"
        heading={rows.length > 0 && "لوجوهاتي"}
        onNew={() => add(newLogo())}
      />
      {rows.length > 0 && (
        <Group label="" aria-label="لوجوهاتي">
          <div className="tx-shelf">
            {rows.map((logo) => (
              <button
                key={logo.id}
                type="button"
                className="tx-shelf-card is-logo"
                onClick={() => setOpenId(logo.id)}
              >
                <LogoPicture logo={logo} />
                <b data-nolang="1">{logo.name}</b>
              </button>
            ))}
          </div>
        </Group>
      )}
      <Group label="مصمم اللوجو" heading>
        <p>
          اعمل لوجو لشركة: اختار الشكل والأيقونة أو الحروف، والخط والألوان وترتيب الاسم. بتحفظه صورة
          PNG شفافة أو ملف SVG، وتحطه على الشنطة أو الكارتة. ده لوجو من قوالب وأشكال جاهزة بتحكم
          كامل في الألوان والكلام، مش تصميم هوية مخصص من مصمم.
        </p>
        <p className="tx-soft">
          {`فيه ${logoShapeNames.length} شكل و${logoIcons.length} أيقونة و${logoFonts.length} خطوط و${logoLayouts.length} ترتيبات و${logoColorPairs.length} ألوان جاهزة (غير ألوانك الخاصة). لما تجمعهم مع بعض بيطلع ${formatCount(logoCombinationCount())} شكل مختلف تقدر تختار منهم. هي تركيبات من قوالب مش رسومات يدوية، وزر "اقترح 12 شكل" بيعرضلك أمثلة منها.`}
        </p>
      </Group>
    </>
  );
}
