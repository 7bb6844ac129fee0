import { Fragment } from "react";

import { Sum } from "../kit/Sum.tsx";

/** Sums of several currencies as `sumsText` writes them; none is torn apart at the end of a line. */
export const EachSum = ({ text }: { text: string }) => (
  <span className="tx-each">
    {text.split(" + ").map((sum, place) => {
      const [value, ...unit] = sum.split(" ");
      return (
        <Fragment key={sum}>
          {place > 0 && " + "}
          <span>
            <Sum value={value} unit={unit.join(" ")} />
          </span>
        </Fragment>
      );
    })}
  </span>
);
