import { startTransition, useEffect, useState } from "react";

import { stores } from "../../books/books.ts";
import { useStoresReady } from "../../books/readiness.ts";
import { currentDues, useParties } from "../../books/useBooks.ts";
import type { Party } from "../../core/records/party.ts";
import { defaultCollectionSettings, normalizeSettings } from "../../core/records/settings.ts";
import { startOfDay } from "../../core/values/dates.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { prepareSalesWithoutStockMoves } from "../../money/documents/salesWithoutStockMoves.ts";
import { collectionAlert } from "../../parties/collectionAlerts.ts";
import { cachedPartyAging } from "../../parties/debtAges.ts";

let wereShown = false;

/**
 * False in the first drawing after the start: what has to read all ledgers waits until the first figures stand on the
 * screen, and the ledgers are read little by little. Later they are known, and the dashboard comes whole.
 */
export function useFirstFiguresShown(): boolean {
  const { all: parties } = useParties();
  const [areShown, setShown] = useState(wereShown);
  const isReady = useStoresReady();
  useEffect(() => {
    if (areShown || !isReady) return undefined;
    const day = startOfDay(new Date()).getTime();
    let stop = () => {};
    const show = () => {
      wereShown = true;
      startTransition(() => setShown(true));
    };
    const frame = requestAnimationFrame(() => {
      const { od, ct = defaultCollectionSettings } = normalizeSettings(stores.settings.get());
      const dues = currentDues();
      const now = new Date(day);
      const readLedger = (party: Party) => {
        cachedPartyAging(party, party.k === "s", od, now);
        collectionAlert(party, ct, dues, now);
      };
      stop = prepareFigures(parties, readLedger, () => {
        const [documents, items] = [stores.documents.get(), stores.items.get()];
        stop = prepareSalesWithoutStockMoves(documents, items, show);
      });
    });
    return () => {
      cancelAnimationFrame(frame);
      stop();
    };
  }, [areShown, isReady, parties]);
  return areShown;
}
