import { useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { searchedText } from "../../core/language/language.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { CapitalIdeaPicker } from "./CapitalIdeaPicker.tsx";
import { feasibilitySectors, findProjectIdea, projectIdeas, sectorIcon } from "./projectIdeas.ts";
import { feasibilityFiguresDate } from "./publishedFigures.ts";
import { type FeasibilityStudy, studyCurrencies } from "./study.ts";

interface StudyQuestionProps {
  study: FeasibilityStudy;
  onChange: (fields: Partial<FeasibilityStudy>) => void;
}

/** Which project, and how much there is for it. */
export function StudyQuestion({ study, onChange }: StudyQuestionProps) {
  const { typ, cap, cur } = study;
  const idea = findProjectIdea(typ);
  const [isOpen, setIsOpen] = useState(!cap);
  const choose = (key: string) => {
    // Another project's figures would be wrong here.
    onChange({ typ: key, v: {} });
    setIsOpen(false);
  };
  return (
    <Group label="دراسة جدوى لمشروع جديد" heading>
      <Rows>
        <Row
          icon={<Icon sector={idea.s} />}
          title={idea.n}
          small={idea.s}
          end={<Tag tone={idea.q === "P" ? "info" : "wait"}>{qualityBadges[idea.q]}</Tag>}
        />
      </Rows>
      <PlainButton variant="secondary" aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)}>
        {isOpen ? "اقفل القائمة" : `غيّر النوع (${projectIdeas.length} نوع)`}
      </PlainButton>
      {isOpen && <IdeaList chosen={idea.k} onChoose={choose} />}
      <NumberField label="رأس المال" value={cap} onChange={(text) => onChange({ cap: text })} />
      <ChoiceRow
        label="العملة"
        value={cur}
        onChange={(code) => onChange({ cur: code, v: {} })}
        options={studyCurrencies.map((code) => ({ value: code, label: code }))}
      />
      {cur !== "EGP" && (
        <Callout title="الأرقام المرجعية بالجنيه فقط ومفيش تحويل عملات. اكتب أرقامك بعملتك تحت." />
      )}
      <CapitalIdeaPicker cap={cap} egp={cur === "EGP"} onPick={choose} />
      <p>
        {`اختار نوع المشروع واكتب رأس المال. الأرقام من مصادر مصرية منشورة وتاريخها جنب كل رقم (آخر تحقق ${feasibilityFiguresDate}). اللي مفيش له مصدر موثوق سبناه فاضي عشان تكتبه إنت. `}
        <b>راجعها مع مختص قبل أي التزام.</b>
      </p>
    </Group>
  );
}

const qualityBadges = { P: "أرقام جزئية", E: "اكتب أرقامك" };
const shortBadges = { P: "جزئية", E: "تقدير" };

const Icon = ({ sector }: { sector: string }) => (
  <span className="tx-sector" aria-hidden="true">
    {sectorIcon(sector)}
  </span>
);

function IdeaList({ chosen, onChoose }: { chosen: string; onChoose: (key: string) => void }) {
  const [sector, setSector] = useState("");
  const [search, setSearch] = useState("");
  const text = normalizeForSearch(search);
  const ideas = projectIdeas.filter(
    ({ n, s }) =>
      (!sector || s === sector) &&
      normalizeForSearch(`${searchedText(n)} ${searchedText(s)}`).includes(text),
  );
  return (
    <>
      <SearchBox
        label="ابحث (مثال: مخبز، صيدلية، أعلاف)"
        placeholder="ابحث (مثال: مخبز، صيدلية، أعلاف)"
        value={search}
        onChange={setSearch}
      />
      {!text && !sector ? (
        <div className="tx-sectors">
          {feasibilitySectors.map((name) => (
            <button key={name} type="button" onClick={() => setSector(name)}>
              <Icon sector={name} />
              <b>{name}</b>
              <small>{`${projectIdeas.filter(({ s }) => s === name).length} نوع`}</small>
            </button>
          ))}
        </div>
      ) : (
        <>
          {sector && (
            <PlainButton variant="ghost" onClick={() => setSector("")}>
              {`الرجوع للقطاعات · ${sector}`}
            </PlainButton>
          )}
          <Rows>
            {ideas.map(({ k, n, s, q }) => (
              <Row
                key={k}
                icon={<Icon sector={s} />}
                title={n}
                small={s}
                end={<Tag tone={q === "P" ? "info" : undefined}>{shortBadges[q]}</Tag>}
                selected={k === chosen}
                onClick={() => onChoose(k)}
              />
            ))}
          </Rows>
        </>
      )}
    </>
  );
}
