import { Fragment } from "react";

/** Sums of several currencies as `sumsText` writes them; none is torn apart at the end of a line. */
export const EachSum = ({ text }: { text: string }) => (
  <span className="tx-each">
    {text.split(" + ").map((sum, place) => (
      <Fragment key={sum}>
        {place > 0 && " + "}
        <span>{sum}</span>
      </Fragment>
    ))}
  </span>
);
