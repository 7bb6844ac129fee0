import { useDeferredValue, useMemo, useState } from "react";

import type { Tell } from "../../core/messages.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { computeFeasibility } from "./computeFeasibility.ts";
import { SavedStudies } from "./SavedStudies.tsx";
import { feasibilitySensitivity } from "./sensitivity.ts";
import { SensitivityCard } from "./SensitivityCard.tsx";
import { defaultFeasibilityStudy, type FeasibilityStudy, readStudy, studyName } from "./study.ts";
import { StudyFiles } from "./StudyFiles.tsx";
import { StudyInputs } from "./StudyInputs.tsx";
import { StudyQuestion } from "./StudyQuestion.tsx";

export interface FeasibilityScreenProps {
  /** Tells something, for good or for so many milliseconds. */
  onMsg: Tell;
}

/** A first estimate of what a new small project costs and earns. It posts nothing and keeps its own two records. */
export function FeasibilityScreen({ onMsg }: FeasibilityScreenProps) {
  const [stored, store] = useStoredState<unknown>("acct.fs.v1", defaultFeasibilityStudy);
  const study = useMemo(() => readStudy(stored), [stored]);
  const change = (fields: Partial<FeasibilityStudy>) =>
    store((now: unknown) => ({ ...readStudy(now), ...fields }));

  // Some 25 studies are worked out for one drawing: the typed text goes first.
  const shown = useDeferredValue(study);
  const [percent, setPercent] = useState(10);
  const result = useMemo(() => computeFeasibility(shown), [shown]);
  const sensitivity = useMemo(() => feasibilitySensitivity(shown, percent), [shown, percent]);
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        <StudyQuestion study={study} onChange={change} />
        {!result && <p>اكتب رأس المال وهتظهر الدراسة.</p>}
        {result && result.kpis.length > 0 && (
          <Group label={<StudyTitle study={shown} />} heading>
            <Figures
              columns={result.kpis.length}
              items={result.kpis.map(([label, value]) => ({
                label,
                value,
                bad: value.startsWith("-"),
              }))}
            />
          </Group>
        )}
        {result?.warn && <Callout title={result.warn} />}
        {result && result.todo.length > 0 && (
          <Group label="مطلوب منك أو غير متاح" heading>
            <Rows>
              {result.todo.map((text) => (
                <Row key={text} title={text} />
              ))}
            </Rows>
          </Group>
        )}
        {result && <StudyInputs study={study} onChange={change} />}
      </div>
      <aside className="tx-stack">
        {sensitivity && (
          <SensitivityCard sensitivity={sensitivity} percent={percent} onPercent={setPercent} />
        )}
        {result?.secs.map(({ t, rows }) => (
          <Group key={t} label={t} heading>
            <dl className="tx-sums">
              {rows.map(([label, value, note]) => (
                <div key={label}>
                  <dt>
                    <span>{label}</span> {note && <small dir="ltr">{note}</small>}
                  </dt>
                  <dd>
                    <bdi className="tx-n">{value}</bdi>
                  </dd>
                </div>
              ))}
            </dl>
          </Group>
        ))}
        {result?.ref && (
          <Group label="أرقام منشورة لنوع المشروع ده (مع المصدر والتاريخ)" heading>
            <Rows>
              {result.ref.r.map(([label, value, source, date]) => (
                <Row key={label} title={label} small={`المصدر: ${source} · ${date}`} end={value} />
              ))}
            </Rows>
            {result.ref.g.map((gap) => (
              <Callout key={gap} title={`غير متاح: ${gap}`} />
            ))}
          </Group>
        )}
        {result && (
          <StudyFiles
            study={shown}
            result={result}
            sensitivity={sensitivity}
            onMsg={onMsg}
            onNew={() => store(defaultFeasibilityStudy)}
          />
        )}
        <SavedStudies study={study} onLoad={store} onMsg={onMsg} />
      </aside>
    </div>
  );
}

const StudyTitle = ({ study }: { study: FeasibilityStudy }) => (
  <>
    <span>ملخص:</span> <span data-nolang={study.name ? "1" : undefined}>{studyName(study)}</span>
  </>
);
