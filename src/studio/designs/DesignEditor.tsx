/*
 * Brings together the canvas, the preview and the tool panels for one open design, and carries
 * their changes to the operations of useOpenDesign. The design itself comes from the parent; what
 * is kept here is the view, the magnet switch and the picture loader. Each change gives a new
 * design, which redraws the preview. Reading files and converting logos takes time, so such work
 * looks up the newest design or selection when it finishes, not the one from when it began.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from "react";

import { readLogoImage, shrinkPhoto } from "../../core/icons/pictures.ts";
import { good, type Tell } from "../../core/messages.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { DesignElement, Logo, PrintDesign, ProductCard } from "../../core/records/studio.ts";
import { newId } from "../../core/values/ids.ts";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { renderMockup } from "../drawing/packageMockup.ts";
import { keptPictures, renderDesign } from "../drawing/renderDesign.ts";
import { LogoPicture } from "../logos/LogoPicture.tsx";
import { logoToPng } from "../logos/logoToPng.ts";
import { useIsBelow } from "../useIsBelow.ts";
import { usePreview } from "../usePreview.ts";
import { AddElements } from "./AddElements.tsx";
import { AdvancedFormat } from "./AdvancedFormat.tsx";
import { ChosenElement } from "./ChosenElement.tsx";
import { DesignCanvas } from "./DesignCanvas.tsx";
import { dataOfItem, layoutChange } from "./designChanges.ts";
import { DesignFields } from "./DesignFields.tsx";
import { moveLayer } from "./elementGeometry.ts";
import { ExportPanel } from "./ExportPanel.tsx";
import { Layers } from "./Layers.tsx";
import { designSize } from "./packageTables.ts";
import { ProductData } from "./ProductData.tsx";
import { type ChangeDesigns, type DesignOperations, useOpenDesign } from "./useOpenDesign.ts";

interface DesignEditorProps {
  design: PrintDesign;
  /**
   * Handed to useOpenDesign; the editor makes its changes through the operations that come back
   * and doesn't call this itself.
   */
  setRows: ChangeDesigns;
  ownTemplates: readonly PrintDesign[];
  cards: readonly ProductCard[];
  logos: readonly Logo[];
  inv: readonly StockItem[];
  onMsg: Tell;
  onClose: () => void;
  onSaveTemplate: () => void;
  onOwnTemplate: (template: PrintDesign) => void;
  onCopy: () => void;
  onDelete: () => void;
}

/**
 * Kept apart because its panel exists only while an element is chosen, so its button is added to
 * the front of the others just then.
 */
const chosenPlace = ["chosen", "العنصر المحدد"] as const;
/**
 * Each id with "studio-" before it must be the id of a panel on the page, as with "studio-add" in
 * AddElements. A button whose panel isn't found does nothing.
 */
const places = [
  ["layouts", "قالب جاهز"],
  ["add", "إضافة عناصر"],
  ["data", "بيانات المنتج"],
  ["layers", "الطبقات"],
  ["export", "تصدير للمطبعة"],
] as const;

/** One design on the bench, with a panel for each thing that can be done to it. */
export function DesignEditor(props: DesignEditorProps) {
  const { design, setRows, ownTemplates, cards, logos, inv, onMsg, onClose } = props;
  const { operations, selected, canUndo, canRedo } = useOpenDesign(design, setRows);
  const { updateDesign, updateElement, addElement, select } = operations;
  const [view, setView] = useState<"art" | "mock">("art");
  const [hasMagnet, setMagnet] = useState(true);
  // Passed without calling it, so React calls it when the editor mounts and keeps the result.
  // Calling it in the render would hand each redraw a new one.
  const [load] = useState(keptPictures);
  // The flat drawing is made in both views, since the mockup is built from it. A new design or
  // another view starts the work again.
  const picture = usePreview(async () => {
    const drawing = await renderDesign(design, 900, load);
    return view === "mock" ? renderMockup(design, drawing, 700) : drawing;
  }, [design, view]);
  const { isBelow, bench } = useIsBelow();

  // Lets the callbacks below read the current design and selection without depending on them. They
  // stay the same functions while the design changes, which helps the memoised panels skip
  // needless renders.
  const newest = useRef({ design, selected });
  // Has no dependency list on purpose: it must run after every render, or the ref would fall
  // behind.
  useEffect(() => {
    newest.current = { design, selected };
  });
  const addPicture = useCallback(
    (file: File, isLogo: boolean) =>
      void readPicture(file, isLogo, onMsg).then((img) => {
        if (!img) return;
        // Read after the file is ready, because the user may have chosen something else meanwhile.
        // Only a chosen picture element that is still empty counts as a place; otherwise the
        // picture becomes a new element.
        const { selected: place } = newest.current;
        placePicture(operations, img, isLogo, place?.k === "img" && !place.img ? place.id : "");
      }),
    [operations, onMsg],
  );
  const addLogo = useCallback(
    (logo: Logo) =>
      void logoToPng(logo, 900).then(
        (img) => img && addElement({ k: "img", x: 30, y: 4, w: 40, h: 14, img }),
      ),
    [addElement],
  );
  const logoPicture = useCallback((logo: Logo) => <LogoPicture logo={logo} />, []);
  const moveElement = useCallback(
    (id: string, step: 1 | -1) => {
      // Taken from the ref so that a quick second press works on the order left by the latest
      // render, not on one held by an old callback.
      const { els } = newest.current.design;
      updateDesign({ els: moveLayer(els, id, step) as DesignElement[] });
    },
    [updateDesign],
  );
  const takeItem = useCallback(
    (item: StockItem) => {
      updateDesign(dataOfItem(newest.current.design, item));
      // The message mentions the barcode only when the stock item has one.
      onMsg(good(`اتعبّى اسم الصنف${item.bc ? " والباركود" : ""} من المخزن.`));
    },
    [updateDesign, onMsg],
  );
  const selectedId = selected?.id;
  // Depends on the selected id and not on the element, so the handlers stay the same while its
  // fields are edited. Without a selection they do nothing.
  const chosen = useMemo(
    () => ({
      onChange: (fields: Partial<DesignElement>) => selectedId && updateElement(selectedId, fields),
      onMove: (step: 1 | -1) => selectedId && moveElement(selectedId, step),
    }),
    [selectedId, updateElement, moveElement],
  );
  // Takes the shift as a function because the two copy buttons differ: one adds 3 to both x and y,
  // the other also stops at 95, so that 94 becomes 95 and not 97.
  const copy = (by: (place: number) => number) => {
    if (!selected) return;
    // The id is dropped so that the copy isn't a second element under the same id, which would
    // make selection and updates ambiguous.
    const { id: _id, ...fields } = selected;
    addElement({ ...fields, x: by(selected.x), y: by(selected.y) });
  };

  const { mw, mh } = designSize(design);
  // Made once and shown twice, on the bench and in the small preview strip, so both pairs of
  // buttons work alike.
  const steps = (
    <>
      <PlainButton variant="secondary" compact disabled={!canUndo} onClick={operations.undo}>
        ↶ تراجع
      </PlainButton>
      <PlainButton variant="secondary" compact disabled={!canRedo} onClick={operations.redo}>
        ↷ إعادة
      </PlainButton>
    </>
  );
  return (
    <>
      <div>
        <PlainButton variant="ghost" compact onClick={onClose}>
          رجوع للتصميمات
        </PlainButton>
      </div>
      {/* Tools are no data: a design goes out as a file of its own. */}
      <div className={classes("tx-studio", isBelow && "is-below")} data-noexp>
        <DesignFields design={design} onChange={updateDesign} />
        <section className="tx-group tx-bench" aria-label="المعاينة والتحريك">
          <div className="tx-head">
            <h2>المعاينة والتحريك</h2>
            <Segments
              label="المعاينة والتحريك"
              value={view}
              onChange={setView}
              options={[
                { value: "art", label: "التصميم (تحريك)" },
                { value: "mock", label: "على الشكل" },
              ]}
            />
          </div>
          <div className="tx-actions">
            {steps}
            <PlainButton
              variant="secondary"
              compact
              selected={hasMagnet}
              onClick={() => setMagnet(!hasMagnet)}
            >
              مغناطيس الحواف
            </PlainButton>
          </div>
          <div ref={bench} className="tx-ground">
            {view === "art" ? (
              <DesignCanvas
                design={design}
                picture={picture}
                selectedId={selectedId}
                hasMagnet={hasMagnet}
                operations={operations}
              />
            ) : (
              picture && <img className="tx-mock" src={picture} alt="معاينة على الشكل" />
            )}
            <small>
              <bdi>{`${mw}×${mh}`}</bdi> مم
            </small>
          </div>
          <nav className="tx-chips" aria-label="أدوات التصميم">
            {(selected ? [chosenPlace, ...places] : places).map(([id, label]) => (
              <button
                key={id}
                type="button"
                className="tx-chip"
                onClick={() =>
                  document.getElementById(`studio-${id}`)?.scrollIntoView({ behavior: "smooth" })
                }
              >
                {label}
              </button>
            ))}
          </nav>
          <p className="tx-soft">
            اسحب أي عنصر بصباعك. الدايرة الزرقا في الركن لتغيير الحجم. تقدر كمان تستخدم الأزرار تحت
            للضبط الدقيق.
          </p>
        </section>
        <div className="tx-peek">
          {picture && <img src={picture} alt="" />}
          <div>
            <b data-nolang="1">{design.name}</b>
            <div className="tx-actions">{steps}</div>
          </div>
        </div>
        <AddElements
          logos={logos}
          logoPicture={logoPicture}
          onAdd={addElement}
          onPicture={addPicture}
          onLogo={addLogo}
        />
        {selected && (
          <ChosenElement
            key={selected.id}
            element={selected}
            {...chosen}
            onCopy={() => copy((place) => place + 3)}
            onDelete={() => {
              // Deleting is a change of the element list like any other, and the layers of the
              // remaining elements keep their order.
              updateDesign({ els: design.els.filter(({ id }) => id !== selected.id) });
              // The id just removed must not stay selected, or the choice would point at nothing.
              select("");
            }}
          />
        )}
        <Layers
          els={design.els}
          selectedId={selectedId}
          onSelect={select}
          onChange={updateElement}
          onMove={moveElement}
        />
        {selected && (
          <AdvancedFormat
            element={selected}
            onChange={chosen.onChange}
            onDuplicate={() => copy((place) => Math.min(95, place + 3))}
          />
        )}
        <ProductData
          f={design.f}
          x={design.x}
          cards={cards}
          inv={inv}
          onChange={updateDesign}
          onItem={takeItem}
        />
        <ExportPanel
          design={design}
          ownTemplates={ownTemplates}
          onChange={updateDesign}
          onMsg={onMsg}
          onLayout={(template) => {
            // Passes newId along for the elements of the layout. The selection is cleared
            // afterwards, since it was made among the elements of the earlier layout.
            updateDesign(layoutChange(design, template, newId));
            select("");
          }}
          onSaveTemplate={props.onSaveTemplate}
          onOwnTemplate={props.onOwnTemplate}
          onCopy={props.onCopy}
          onDelete={props.onDelete}
        />
      </div>
    </>
  );
}

/** "" when it can't be read; the user has been told. */
async function readPicture(file: File, isLogo: boolean, onMsg: Tell): Promise<string> {
  // Both ways of failing, an empty result and a thrown error, end in a message and an empty
  // answer, so addPicture needs just one check and no catch of its own.
  try {
    // Logos and photos go through different readers. The await keeps a rejected read inside this
    // try.
    const img = await (isLogo ? readLogoImage(file) : shrinkPhoto(file));
    if (!img) onMsg("الصورة دي مش مقروءة.");
    return img;
  } catch {
    onMsg("الصورة كبيرة قوي أو مش مقروءة. جرّب صورة أصغر.");
    return "";
  }
}

/** Into the empty place that was chosen, if it is still empty, else as a new element. */
function placePicture(
  { changeLater, select }: DesignOperations,
  img: string,
  isLogo: boolean,
  placeId: string,
): void {
  // Built outside the change so that its id is known to the code after it. It goes into the design
  // only if no empty place takes the picture. A logo starts at 30 by 15 and a photo at 80 by 45,
  // in percent of the page.
  const element: DesignElement = {
    id: newId("pe"),
    k: "img",
    x: 10,
    y: 10,
    ...(isLogo ? { w: 30, h: 15 } : { w: 80, h: 45 }),
    img,
  };
  // Given as a function so that it works on the design as it is when applied, keeping edits made
  // while the file was being read.
  changeLater((design) => {
    // Checked again here because the place may have been filled or deleted since it was looked up.
    // A picture already there is not overwritten; the new one is added at the end of the list
    // instead.
    const isFree = design.els.some(({ id, img: known }) => id === placeId && !known);
    // Only img changes, so the place keeps the position and size the user or the layout gave it.
    const els = isFree
      ? design.els.map((one) => (one.id === placeId ? { ...one, img } : one))
      : [...design.els, element];
    return { ...design, els };
  });
  select(placeId || element.id);
}
