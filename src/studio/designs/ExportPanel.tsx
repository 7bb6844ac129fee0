import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import type { Tell, Told } from "../../core/messages.ts";
import type { PrintDesign } from "../../core/records/studio.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { emptyPlaces } from "../export/emptyPlaces.ts";
import { exportCopiesSheet, exportDesign } from "../export/exportDesign.ts";
import { Part } from "../Part.tsx";
import { Pick, PicturePicks } from "../PicturePicks.tsx";
import { DesignPicture } from "./DesignPicture.tsx";
import { layoutSample } from "./designPictures.ts";
import { designSize, designTemplateNames } from "./packageTables.ts";

interface ExportPanelProps {
  design: PrintDesign;
  ownTemplates: readonly PrintDesign[];
  onChange: (fields: Partial<PrintDesign>) => void;
  onMsg: Tell;
  onLayout: (template: number) => void;
  onSaveTemplate: () => void;
  onOwnTemplate: (template: PrintDesign) => void;
  onCopy: () => void;
  onDelete: () => void;
}

const bleeds = [
  { value: "0", label: "بدون" },
  { value: "3", label: "3 مم" },
  { value: "5", label: "5 مم" },
];

export function ExportPanel(props: ExportPanelProps) {
  const { design, ownTemplates, onChange, onMsg, onLayout, onSaveTemplate } = props;
  const [isBusy, setBusy] = useState(false);
  const [copies, setCopies] = useState("12");
  const { mw, mh } = designSize(design);
  const run = async (work: Promise<Told>) => {
    setBusy(true);
    onMsg(await work);
    setBusy(false);
  };
  return (
    <Group label="تصدير للمطبعة" heading id="studio-export">
      <p>
        {`التصدير بمقاس التصميم (${mw}×${mh} مم) بدقة كويسة للطباعة. الـ PDF صورة مش ملف فيكتور، والألوان RGB. اطلب بروفة من المطبعة قبل الطباعة الكبيرة.`}
      </p>
      <Part title="مسافة القص (Bleed):">
        <Segments
          label="مسافة القص (Bleed)"
          value={String(design.bl ?? 0)}
          onChange={(bl) => onChange({ bl: Number(bl) })}
          options={bleeds}
        />
      </Part>
      <div className="tx-actions">
        <PlainButton
          variant="secondary"
          compact
          selected={Boolean(design.cm)}
          onClick={() => onChange({ cm: !design.cm })}
        >
          علامات القص
        </PlainButton>
      </div>
      <p className="tx-soft">
        مسافة القص بتمد حواف التصميم برا المقاس عشان القطع بالمطبعة ميسيبش حد أبيض، وعلامات القص
        بتتحط في الأركان. الألوان RGB: المطبعة بتحولها CMYK وبعض الألوان الزاهية (أخضر وأزرق نيون)
        بتبان أهدى، فاطلب بروفة. الملف مش PDF فيكتور.
      </p>
      {emptyPlaces(design).map((sentence) => (
        <Callout key={sentence} tone="warn" title={sentence} />
      ))}
      <div className="tx-even">
        <PlainButton
          variant="secondary"
          disabled={isBusy}
          onClick={() => void run(exportDesign(design, "png"))}
        >
          حفظ / مشاركة صورة
        </PlainButton>
        <PlainButton disabled={isBusy} onClick={() => void run(exportDesign(design, "pdf"))}>
          حفظ / مشاركة PDF
        </PlainButton>
      </div>
      <div className="tx-copies">
        <NumberField
          label="عدد النسخ على ورق A4 (للطباعة بالجملة)"
          inputMode="numeric"
          value={copies}
          onChange={setCopies}
        />
        <PlainButton
          variant="secondary"
          disabled={isBusy || isUnclearNumber(copies)}
          onClick={() => void run(exportCopiesSheet(design, copies))}
        >
          PDF نسخ متعددة A4
        </PlainButton>
      </div>
      <Part title={<span id="studio-layouts">قالب جاهز:</span>}>
        <ReadyLayouts onLayout={onLayout} />
      </Part>
      {ownTemplates.length > 0 && (
        <Part title="قوالبي:">
          <PicturePicks size={132}>
            {ownTemplates.map((template) => (
              <Pick
                key={template.id}
                picture={<DesignPicture design={template} />}
                onClick={() => props.onOwnTemplate(template)}
              >
                <bdi data-nolang="1">{template.name}</bdi>
              </Pick>
            ))}
          </PicturePicks>
        </Part>
      )}
      <div className="tx-actions">
        <PlainButton variant="secondary" onClick={onSaveTemplate}>
          حفظ كقالب خاص بي
        </PlainButton>
        <PlainButton variant="secondary" onClick={props.onCopy}>
          نسخ التصميم (لعميل تاني)
        </PlainButton>
        <Button variant="danger" onClick={props.onDelete}>
          مسح التصميم
        </Button>
      </div>
    </Group>
  );
}

/** Number 0, the empty one, is not offered. */
const ReadyLayouts = ({ onLayout }: Pick<ExportPanelProps, "onLayout">) => (
  <PicturePicks size={132}>
    {designTemplateNames.slice(1).map((name, i) => (
      <Pick
        key={name}
        picture={<DesignPicture design={layoutSample(i + 1)} />}
        onClick={() => onLayout(i + 1)}
      >
        {name}
      </Pick>
    ))}
  </PicturePicks>
);
