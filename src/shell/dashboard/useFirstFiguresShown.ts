import { startTransition, useEffect, useState } from "react";

import { useParties } from "../../books/useBooks.ts";
import { startOfDay } from "../../core/values/dates.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { openInvoices } from "../../parties/debtAges.ts";

let wereShown = false;

/**
 * False in the first drawing after the start: what has to read all ledgers waits until the first figures stand on the
 * screen, and the ledgers are read little by little. Later they are known, and the dashboard comes whole.
 */
export function useFirstFiguresShown(): boolean {
  const { all: parties } = useParties();
  const [areShown, setShown] = useState(wereShown);
  useEffect(() => {
    if (areShown) return undefined;
    const day = startOfDay(new Date()).getTime();
    let stop = () => {};
    const show = () => {
      wereShown = true;
      startTransition(() => setShown(true));
    };
    const frame = requestAnimationFrame(() => {
      stop = prepareFigures(parties, (party) => openInvoices(party, party.k === "s", day), show);
    });
    return () => {
      cancelAnimationFrame(frame);
      stop();
    };
  }, [areShown, parties]);
  return areShown;
}
