import { useState } from "react";

import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import type { Tell } from "../../core/messages.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { Logo, PackageShape, PrintDesign, ProductCard } from "../../core/records/studio.ts";
import { newId } from "../../core/values/ids.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Part } from "../Part.tsx";
import { useOpenRecord } from "../useOpenRecord.ts";
import { copiedDesign, newDesign } from "./designChanges.ts";
import { DesignEditor } from "./DesignEditor.tsx";
import { ShapePicks, shapeLabel } from "./DesignFields.tsx";
import { DesignPicture } from "./DesignPicture.tsx";
import type { ChangeDesigns } from "./useOpenDesign.ts";

export interface PackageDesignScreenProps {
  rows: readonly PrintDesign[];
  setRows: ChangeDesigns;
  cards: readonly ProductCard[];
  logos: readonly Logo[];
  inv: readonly StockItem[];
  onMsg: Tell;
  /** Opens with this design: it was made of a card a moment ago. */
  first?: string;
}

const searchKey = remember(({ cust, prod, name }: PrintDesign) =>
  normalizeForSearch(`${cust} ${prod} ${name}`),
);

/** Designs of bags, boxes and labels for the printing house. */
export function PackageDesignScreen(props: PackageDesignScreenProps) {
  const { rows, setRows, cards, logos, inv, onMsg, first = "" } = props;
  const [open, setOpenId] = useOpenRecord(rows, first);
  const [search, setSearch] = useState("");

  const add = (design: PrintDesign, done?: string) =>
    setRows((designs) => [design, ...designs], { done });
  const openNew = (design: PrintDesign, done?: string) => {
    if (add(design, done)) setOpenId(design.id);
  };
  if (open)
    return (
      <DesignEditor
        key={open.id}
        design={open}
        setRows={setRows}
        ownTemplates={rows.filter(({ tpl }) => tpl)}
        cards={cards}
        logos={logos}
        inv={inv}
        onMsg={onMsg}
        onClose={() => setOpenId("")}
        onSaveTemplate={() =>
          add(
            copiedDesign(open, `قالبي: ${open.name}`, newId, true),
            "اتحفظ كقالب خاص بيك. هتلاقيه تحت في «قوالبي».",
          )
        }
        onOwnTemplate={(template) =>
          openNew(
            copiedDesign(template, `تصميم من ${template.name}`, newId, false),
            "اتفتح تصميم جديد من القالب.",
          )
        }
        onCopy={() =>
          openNew(copiedDesign(open, `${open.name} (نسخة)`, newId), "اتعملت نسخة من التصميم.")
        }
        onDelete={() => {
          if (!confirmQuestion("التصميم ده هيتمسح نهائي ومش هيرجع من السلة. تمسحه؟")) return;
          const without = (designs: PrintDesign[]) => designs.filter(({ id }) => id !== open.id);
          if (setRows(without, { done: "اتمسح التصميم." })) setOpenId("");
        }}
      />
    );

  const wanted = normalizeForSearch(search);
  const found = rows.filter((design) => !wanted || searchKey(design).includes(wanted));
  const start = (shape: PackageShape, template: number) =>
    openNew(newDesign(shape, template, newId));
  return (
    <>
      <Group label="تصميمات الشكاير والشنط والعلب" heading>
        <p>
          اختار الشكل ثم القالب، وبعدها ضيف وحرّك أي عنصر: نصوص، بيانات المنتج، صورة كارت العميل،
          لوجو، باركود، مستطيلات. بتحفظ التصميم باسم العميل والمنتج وتفتحه تاني وقت ما تحب. ده تنسيق
          بأدوات تعديل، مش تصميم فنان، والألوان على الشاشة غير ألوان المطبعة، فاطلب بروفة من المطبعة.
        </p>
        <Part title="تصميم جديد: اختار الشكل">
          <ShapePicks onPick={(shape) => start(shape, 1)} />
        </Part>
        <div className="tx-actions">
          <PlainButton variant="secondary" onClick={() => start("flat", 0)}>
            تصميم فاضي
          </PlainButton>
        </div>
      </Group>
      {rows.length > 0 && (
        <Group label="تصميماتي" heading>
          <TextField label="دور بالعميل أو المنتج" value={search} onChange={setSearch} />
          <div className="tx-shelf">
            {found.map((design) => (
              <button
                key={design.id}
                type="button"
                className="tx-shelf-card"
                onClick={() => setOpenId(design.id)}
              >
                <DesignPicture design={design} />
                <b data-nolang="1">{design.name}</b>
                <small>
                  <span>{shapeLabel(design.shape)}</span>
                  {" · "}
                  <bdi>{`${design.mw}×${design.mh}`}</bdi> مم
                  {design.cust && <span data-nolang="1">{` · ${design.cust}`}</span>}
                </small>
              </button>
            ))}
          </div>
        </Group>
      )}
    </>
  );
}
