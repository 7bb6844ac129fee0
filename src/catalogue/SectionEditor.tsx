import { useState } from "react";

import { Button } from "../core/forms/Button.tsx";
import { DeleteInTwo } from "../core/forms/DeleteInTwo.tsx";
import { isDrugIndexEnabled, setDrugIndexEnabled } from "../core/itemSections/drugIndex.ts";
import { copyDefaultSections } from "../core/itemSections/liveSections.ts";
import { mergeSections } from "../core/itemSections/mergeSections.ts";
import {
  readUserSections,
  removeUserSections,
  saveUserSections,
} from "../core/itemSections/userSections.ts";
import { good, type Tell } from "../core/messages.ts";
import type { ItemSection } from "../core/records/catalogue.ts";
import { newId } from "../core/values/ids.ts";
import { Switch } from "../kit/Switch.tsx";
import { TextField } from "../kit/TextField.tsx";
import { businessTemplates } from "./businessTemplates.ts";

interface SectionEditorProps {
  /** A message that goes by itself. */
  onMsg: Tell;
}

/** Shapes the sections that every item picker offers. Each change is stored and in force at once. */
export function SectionEditor({ onMsg }: SectionEditorProps) {
  const [own, setOwn] = useState(readUserSections);
  const [general, setGeneral] = useState(copyDefaultSections);
  const [trade, setTrade] = useState("");
  const [openId, setOpenId] = useState("");
  const [offersDrugs, setOffersDrugs] = useState(isDrugIndexEnabled);
  const sections = own ?? general;

  function save(next: ItemSection[]): boolean {
    setOwn(next);
    const isStored = saveUserSections(next);
    if (!isStored) onMsg("مفيش مساحة كفاية");
    return isStored;
  }

  function addTrade() {
    const template = businessTemplates().find(({ k }) => k === trade);
    if (template && save(mergeSections(sections, template.secs)))
      onMsg(good(`اتضافت أقسام: ${template.n}. أقسامك الحالية فضلت زي ما هي.`));
  }

  function addSection() {
    const section = { id: newId("sec"), name: "قسم جديد", unit: "قطعة", items: [] };
    save([section, ...sections]);
    setOpenId(section.id);
  }

  function backToGeneral() {
    removeUserSections();
    setOwn(null);
    setGeneral(copyDefaultSections());
    onMsg(good("رجعت الأقسام العامة"));
  }

  return (
    <>
      <Switch
        label="فهرس الأدوية المصرية (اقتراحات أثناء كتابة اسم الصنف، لقطة يونيو 2026، آخر تحديث منشور، السعر بيتكتب يدوي)"
        checked={offersDrugs}
        onChange={(on) => {
          setDrugIndexEnabled(on);
          setOffersDrugs(on);
        }}
      />
      <p className="tx-soft">
        الأقسام دي بتظهر لما تختار صنف. تقدر تبدأ من نشاط جاهز وتعدل فيه زي ما تحب، وكل تعديل بيتحفظ
        لوحده.
      </p>
      <p className="tx-soft">
        الأنشطة الجاهزة (مستشفى، معمل، صيدلية، معارض) مسودة مبدئية بأسماء عامة ومعروفة وبدون أسعار ولا
        أسماء أدوية. عدّل عليها وضيف أصنافك المتخصصة.
      </p>
      <div className="tx-fields">
        <select
          className="tx-input"
          aria-label="اختيار نشاط"
          value={trade}
          onChange={(event) => setTrade(event.target.value)}
        >
          <option value="">ابدأ من نشاط جاهز…</option>
          {businessTemplates().map(({ k, n }) => (
            <option key={k} value={k}>
              {n}
            </option>
          ))}
        </select>
        <Button variant="secondary" disabled={!trade} onClick={addTrade}>
          إضافة الأقسام
        </Button>
      </div>
      <ul className="tx-rows">
        {sections.map((section) => (
          <li key={section.id}>
            <button
              type="button"
              className="tx-row"
              aria-expanded={section.id === openId}
              onClick={() => setOpenId(section.id === openId ? "" : section.id)}
            >
              <span className="tx-body">
                <b>{section.name}</b>{" "}
                <small>{`(${section.items.length} صنف، ${section.unit})`}</small>
              </span>
            </button>
            {section.id === openId && (
              <SectionFields
                section={section}
                onChange={(changed) =>
                  save(sections.map((each) => (each.id === changed.id ? changed : each)))
                }
                onDelete={() => save(sections.filter(({ id }) => id !== section.id))}
              />
            )}
          </li>
        ))}
      </ul>
      <div className="tx-actions">
        <Button variant="secondary" onClick={addSection}>
          + قسم جديد
        </Button>
        {own && <DeleteInTwo label="رجوع للأقسام العامة" onDelete={backToGeneral} />}
      </div>
    </>
  );
}

interface SectionFieldsProps {
  section: ItemSection;
  onChange: (section: ItemSection) => void;
  onDelete: () => void;
}

function SectionFields({ section, onChange, onDelete }: SectionFieldsProps) {
  return (
    <div className="tx-inset tx-stack">
      <div className="tx-fields">
        <TextField
          label="اسم القسم"
          value={section.name}
          onChange={(name) => onChange({ ...section, name })}
        />
        <TextField
          label="وحدة القسم"
          value={section.unit}
          onChange={(unit) => onChange({ ...section, unit })}
        />
      </div>
      {/* Every line is a name exactly as typed, so that a line can be begun at all. */}
      <TextField
        label="أصناف القسم"
        rows={6}
        value={section.items.join("\n")}
        onChange={(text) => onChange({ ...section, items: text.split("\n") })}
      />
      <div className="tx-actions">
        <Button variant="danger" onClick={onDelete}>
          مسح القسم
        </Button>
      </div>
    </div>
  );
}
