import { Fragment } from "react";

import type { Pieces } from "./findHit.ts";

/** A line in text nodes of their own, so that the English interface reads each by itself. */
export const PieceLine = ({ pieces }: { pieces: Pieces }) =>
  pieces.map((piece, i) =>
    typeof piece === "string" ? (
      <Fragment key={i}>{piece}</Fragment>
    ) : (
      <bdi key={i} data-nolang="1">
        {piece.name}
      </bdi>
    ),
  );
