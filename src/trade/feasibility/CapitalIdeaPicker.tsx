/*
 * Asks about payback, workers, risk and sector and lists the projects that fittingIdeas returns
 * for the typed capital. The answers live in this component, and each change renders the list
 * afresh, so there is no submit step. Scores, reasons and warnings arrive ready-made; the code
 * here only draws them beside the published figures. Choosing a project hands its key to the
 * parent and changes nothing here.
 */
import { useState } from "react";

import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { toggled } from "../../core/values/toggled.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { type FitPreferences, fittingIdeas, formatLargeAmount, type IdeaFit } from "./ideaFit.ts";
import { type ProjectIdea, projectIdeas, sectorIcon } from "./projectIdeas.ts";
import { publishedAreas, publishedCapitalRanges } from "./publishedFigures.ts";

/**
 * The capital comes as typed text and is read on each render, so the proposals follow the typing.
 */
interface CapitalIdeaPickerProps {
  cap: string;
  /** Published capitals are in pounds. */
  egp: boolean;
  /**
   * Receives the k of the chosen idea, the same key that looks up its published capital and area.
   */
  onPick: (key: string) => void;
}

const shownIdeas = 5;
/**
 * Worked out once when the module loads. Ideas without a published capital range are left out
 * first, so no chip stands for a sector that has none to offer. The Set drops repeats and keeps
 * the order of first appearance.
 */
const sectors = [
  ...new Set(projectIdeas.filter(({ k }) => publishedCapitalRanges[k]).map(({ s }) => s)),
];

/** Proposes projects for the capital at hand, by what is published about them and four short answers. */
export function CapitalIdeaPicker({ cap, egp, onPick }: CapitalIdeaPickerProps) {
  // Starts with any payback time, any number of workers, medium risk and no sector pressed.
  const [answers, setAnswers] = useState<FitPreferences>({ pr: "any", sec: [], mx: "c", rk: "m" });
  // Merges into the answers of the current render, so a handler should call it once with all its
  // fields; a second call in the same event would discard the first.
  const set = (fields: Partial<FitPreferences>) => setAnswers({ ...answers, ...fields });
  const capital = typedAmount(cap);
  // Written as a negated comparison so that NaN is caught too, which a test for zero or less would
  // let through. It stands below useState because hooks must run on every render; the answers
  // therefore survive while the capital is cleared and typed again.
  if (!egp || !(capital > 0)) return null;
  return (
    <Unfold title="مشاريع تناسب رأس مالك" hint="4 أسئلة قصيرة">
      <Segments
        label="الاسترداد"
        value={answers.pr}
        onChange={(pr) => set({ pr })}
        options={[
          { value: "any", label: "أي مدة استرداد" },
          { value: "quick", label: "استرداد سريع" },
        ]}
      />
      <Segments
        label="العمالة"
        value={answers.mx}
        onChange={(mx) => set({ mx })}
        options={[
          { value: "a", label: "لحد 3 عمال" },
          { value: "b", label: "لحد 10 عمال" },
          { value: "c", label: "أي عدد" },
        ]}
      />
      <Segments
        label="المخاطرة"
        value={answers.rk}
        onChange={(rk) => set({ rk })}
        options={[
          { value: "l", label: "مخاطرة قليلة" },
          { value: "m", label: "متوسطة" },
          { value: "h", label: "عالية" },
        ]}
      />
      <fieldset className="tx-chips" aria-label="القطاع">
        {sectors.map((sector) => (
          <button
            key={sector}
            type="button"
            className="tx-chip"
            aria-pressed={answers.sec.includes(sector)}
            onClick={() => set({ sec: toggled(answers.sec, sector) })}
          >
            {sector}
          </button>
        ))}
      </fieldset>
      <Rows>
        {fittingIdeas(capital, answers, shownIdeas).map((fit) => (
          <Proposal key={fit.idea.k} {...fit} onPick={onPick} />
        ))}
      </Rows>
    </Unfold>
  );
}

/**
 * Everything but the callback comes from one fit, spread into the props by the list above.
 */
interface ProposalProps extends IdeaFit {
  idea: ProjectIdea;
  onPick: (key: string) => void;
}

/**
 * Reasons and warnings serve as their own React keys, so a text must not occur twice within either
 * list.
 */
function Proposal({ idea, sc, rs, ws, onPick }: ProposalProps) {
  // Relies on fittingIdeas proposing only ideas that have a published range; without one, this
  // destructuring would throw. When both ends are equal, a single amount is shown instead of a
  // range.
  const [least, most] = publishedCapitalRanges[idea.k]!;
  // Unlike the capital, the area may be missing, and then its separator is dropped with it.
  const area = publishedAreas[idea.k];
  return (
    <li className="tx-proposal">
      <b>
        <span aria-hidden="true">{sectorIcon(idea.s)}</span> <span>{idea.n}</span>
      </b>
      <b>
        <bdi>{`${formatMoney(sc)} / 100`}</bdi>
      </b>
      <small>
        <span>رأس المال المنشور</span> <span>{formatLargeAmount(least)}</span>
        {most > least && (
          <>
            {" - "}
            <span>{formatLargeAmount(most)}</span>
          </>
        )}
        {area && (
          <>
            {" · "}
            <span>{area}</span>
          </>
        )}
      </small>
      <ul>
        {rs.map((reason) => (
          <li key={reason} className="tx-is-in">
            {reason}
          </li>
        ))}
        {ws.map((warning) => (
          <li key={warning} className="tx-is-wait">
            {warning}
          </li>
        ))}
      </ul>
      <PlainButton variant="secondary" compact onClick={() => onPick(idea.k)}>
        اختار المشروع ده
      </PlainButton>
    </li>
  );
}
