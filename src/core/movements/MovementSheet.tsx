import type { ReactNode } from "react";

import { Group } from "../../kit/Group.tsx";
import { PaperHead } from "../forms/PaperHead.tsx";
import { shownMovements } from "./movementFilter.ts";

interface MovementSheetProps {
  label: string;
  /** Where it says more than the label. */
  heading?: ReactNode;
  /** Which movements these are. */
  small?: ReactNode;
  /** How many were found. */
  count: number;
  children: ReactNode;
}

/** A report as it stands on the screen, and alone on paper. */
export const MovementSheet = (props: MovementSheetProps) => {
  const { label, heading = label, small, count, children } = props;
  return (
    <Group label="" className="pay-sheet" aria-label={label}>
      <div className="tx-head-text">
        <div className="tx-only-print">
          <PaperHead />
        </div>
        <h2>{heading}</h2>
        {small && <small className="tx-soft">{small}</small>}
      </div>
      {count === 0 ? <p>مفيش حركات بالفلتر ده.</p> : children}
      {count > shownMovements && <p>معروض أول 400 حركة. ضيّق الفلتر لو عايز الباقي.</p>}
    </Group>
  );
};
