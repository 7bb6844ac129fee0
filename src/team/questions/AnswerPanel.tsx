import { Fragment } from "react";

import { currencySymbol } from "../../core/values/currencies.ts";
import { formatCount, formatMoney } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";
import type { FindHit } from "../find/findHit.ts";
import { HitRows } from "../find/HitRows.tsx";
import { PieceLine } from "../find/PieceLine.tsx";
import { planHeading } from "./queryPlan.ts";
import type { SmartAnswer } from "./SmartQuestions.tsx";

interface AnswerPanelProps extends SmartAnswer {
  onOpen: (hit: FindHit) => void;
}

/** The figure first, then the records behind it. */
export function AnswerPanel(props: AnswerPanelProps) {
  const { plan, src, count, rows, totals, notes, onOpen } = props;
  const heading = planHeading(plan);
  const hidden = count - rows.length;
  return (
    <section className="tx-figured" aria-label={heading[0]}>
      <div className={totals.size > 0 ? "tx-hero" : "tx-figured-head"}>
        <b>
          <PieceLine pieces={heading} />
        </b>
        {totals.size > 0 && <Totals totals={totals} count={count} />}
        <small>
          {src === "ai"
            ? "فهمها الذكاء الاصطناعي، والأرقام من بياناتك"
            : "فهم سريع، والأرقام من بياناتك"}
        </small>
      </div>
      {/* Before the rows: thirty of them would hide it on a phone. */}
      {notes.length > 0 && (
        <p className="tx-soft">
          {notes.map((note) => (
            <Fragment key={note}>
              <span>{note}</span>{" "}
            </Fragment>
          ))}
        </p>
      )}
      {count === 0 ? <p>مفيش نتايج.</p> : <HitRows hits={rows} onOpen={onOpen} numbered />}
      {hidden > 0 && <p className="tx-soft">{`وفي ${formatCount(hidden)} كمان.`}</p>}
    </section>
  );
}

const Totals = ({ totals, count }: Pick<SmartAnswer, "totals" | "count">) => (
  <div>
    <small>{`الإجمالي (${formatCount(count)}):`}</small>{" "}
    <strong className={totals.size > 1 ? "tx-hero-fig is-long" : "tx-hero-fig"}>
      {[...totals].map(([key, amount], i) => {
        const [code = "", mark = ""] = key.split(" ");
        return (
          <Fragment key={key}>
            {i > 0 && " + "}
            <span>
              <Sum value={formatMoney(amount)} unit={currencySymbol(code)} />
              {mark && (
                <>
                  {" "}
                  <small>{mark}</small>
                </>
              )}
            </span>
          </Fragment>
        );
      })}
    </strong>
  </div>
);
