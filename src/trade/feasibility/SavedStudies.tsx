import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { good } from "../../core/messages.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { computeFeasibility } from "./computeFeasibility.ts";
import type { FeasibilityScreenProps } from "./FeasibilityScreen.tsx";
import { findProjectIdea } from "./projectIdeas.ts";
import {
  type FeasibilityStudy,
  hasUnclearFigure,
  readSavedStudies,
  type SavedFeasibilityStudy,
  withSavedStudy,
} from "./study.ts";
import { compareStudiesPdf, savedCapital } from "./studyPapers.ts";

interface SavedStudiesProps extends FeasibilityScreenProps {
  study: FeasibilityStudy;
  onLoad: (study: FeasibilityStudy) => void;
}

const noStudies: unknown = [];
const shortMs = 2500;

export function SavedStudies({ study, onLoad, onMsg }: SavedStudiesProps) {
  const [stored, store] = useStoredState<unknown>("acct.fss.v1", noStudies);
  const saved = useMemo(() => readSavedStudies(stored), [stored]);
  const [name, setName] = useState("");
  const canSave =
    name.trim() !== "" && !hasUnclearFigure(study) && computeFeasibility(study) !== undefined;
  const save = () => {
    store((now: unknown) => withSavedStudy(readSavedStudies(now), name, study, Date.now(), newId));
    setName("");
    onMsg(good("تم حفظ الدراسة", shortMs));
  };
  const load = (copy: FeasibilityStudy) => {
    onLoad(copy);
    onMsg(good("اتحملت الدراسة", shortMs));
  };
  const remove = (id: string) =>
    store((now: unknown) => readSavedStudies(now).filter((one) => one.id !== id));
  return (
    <Group label="دراساتي المحفوظة والمقارنة" heading>
      <p>
        احفظ الدراسة الحالية باسم، وقارن بين أكتر من مشروع أو أكتر من سيناريو. الأرقام كلها من اللي
        إنت كتبته والمرجعي المسجل، وكل دراسة بعملتها.
      </p>
      <TextField label="اسم الدراسة (مثال: مخبز بالتجمع)" value={name} onChange={setName} />
      <div className="tx-actions">
        <Button disabled={!canSave} onClick={save}>
          حفظ الدراسة الحالية
        </Button>
        {saved.length > 1 && (
          <Button variant="secondary" onClick={() => void compareStudiesPdf(saved, onMsg)}>
            مقارنة الدراسات PDF
          </Button>
        )}
      </div>
      {saved.length === 0 && <p>مفيش دراسات محفوظة.</p>}
      <Rows>
        {saved.map((one) => (
          <SavedStudy
            key={one.id}
            saved={one}
            onLoad={() => load(one.i)}
            onDelete={() => remove(one.id)}
          />
        ))}
      </Rows>
    </Group>
  );
}

interface SavedStudyProps {
  saved: SavedFeasibilityStudy;
  onLoad: () => void;
  onDelete: () => void;
}

function SavedStudy({ saved: { name, at, i: study }, onLoad, onDelete }: SavedStudyProps) {
  const result = useMemo(() => computeFeasibility(study), [study]);
  return (
    <Row
      title={<span data-nolang="1">{name}</span>}
      small={
        <>
          <span>{findProjectIdea(study.typ).n}</span> · <span>رأس المال</span>{" "}
          <bdi>{savedCapital(study)}</bdi> · <bdi>{formatDayDate(at)}</bdi>
          {result ? (
            result.kpis.map(([label, value]) => (
              <span key={label} className="tx-kept-figure">
                <span>{label}</span>: <bdi>{value}</bdi>
              </span>
            ))
          ) : (
            <span className="tx-kept-figure">الأرقام ناقصة</span>
          )}
          {result && result.todo.length > 0 && (
            <span className="tx-kept-figure">{`ناقص: ${result.todo.length} رقم`}</span>
          )}
        </>
      }
      end={
        <>
          <Button variant="ghost" compact onClick={onLoad}>
            تحميل
          </Button>
          <Button variant="ghost" compact className="tx-is-out" onClick={onDelete}>
            حذف
          </Button>
        </>
      }
    />
  );
}
