import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { useSettings } from "../../books/readiness.ts";
import { useDues, useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import { defaultCollectionSettings } from "../../core/records/settings.ts";
import { storageTrouble } from "../../core/storage/storageTrouble.ts";
import { latestRateRow } from "../../core/values/currencies.ts";
import { AccountantScreen } from "../../reports/accountant/AccountantScreen.tsx";
import { EInvoiceReadinessScreen } from "../../reports/eInvoice/EInvoiceReadinessScreen.tsx";
import type { ReportData } from "../../reports/reportFrame.ts";
import { ReportsScreen } from "../../reports/ReportsScreen.tsx";
import { TaxScreen } from "../../reports/tax/TaxScreen.tsx";
import { type TaxSettings, taxSettings } from "../../reports/tax/taxSettings.ts";
import { appearance } from "../../settings/appearance/appearance.ts";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";
import { settingsChanger } from "../changeSettings.ts";
import { changerWithin } from "../post.ts";
import { useOtherSales } from "../useOtherSales.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Reports = memo(ReportsScreen);
const Accountant = memo(AccountantScreen);
const Tax = memo(TaxScreen);
const EInvoice = memo(EInvoiceReadinessScreen);

const changeSettings = settingsChanger();
const changeTerms = changerWithin(
  changeSettings,
  ({ ct }) => ct ?? defaultCollectionSettings,
  (settings, ct) => ({ ...settings, ct }),
);

const changeTaxes = (fields: Partial<TaxSettings>) => {
  changeSettings(
    (settings) => ({ ...settings, tx: { ...settings.tx, ...taxSettings(settings), ...fields } }),
    { isTyping: true },
  );
};

/** The sums on screen are not whole. */
const useIsIncomplete = () => useLive(storageTrouble).failed.length > 0;

export const reportsSections = {
  rep: function ReportsSection() {
    const { all: parties } = useParties();
    const inv = useLive(stores.items);
    const cash = useLive(stores.cash);
    const deals = useLive(stores.deals);
    const ships = useLive(stores.shipments);
    const rates = useLive(stores.rates);
    const docs = useLive(stores.documents);
    const dues = useDues();
    const { ct } = useSettings();
    const otherSales = useOtherSales();
    const isIncomplete = useIsIncomplete();
    const data = useMemo(
      (): ReportData => ({
        parties,
        inv,
        cash,
        deals: deals.map(normalizeDeal),
        ships,
        rate: latestRateRow(rates),
        docs,
        dues,
        ct,
        otherSales,
        isIncomplete,
      }),
      [parties, inv, cash, deals, ships, rates, docs, dues, ct, otherSales, isIncomplete],
    );
    return (
      <Reports
        data={data}
        hasMargin={useLive(appearance).off["margin"] !== true}
        onMsg={showMessage}
        onCt={changeTerms}
      />
    );
  },
  acc: function AccountantSection() {
    const log = useLive(stores.activity);
    // It may load after the sections have opened, and nobody can call a log sound that was not read.
    const isLogRead = useLive({ ...stores.activity, get: stores.activity.state }) === "loaded";
    return (
      <Accountant
        parties={useParties().all}
        docs={useLive(stores.documents)}
        cash={useLive(stores.cash)}
        inv={useLive(stores.items)}
        chqs={useLive(stores.cheques)}
        co={useSettings().co}
        acts={isLogRead ? log : undefined}
        otherSales={useOtherSales()}
        isIncomplete={useIsIncomplete()}
        onMsg={showMessage}
      />
    );
  },
  tax: function TaxSection() {
    return (
      <Tax
        st={useSettings()}
        onSave={changeTaxes}
        docs={useLive(stores.documents)}
        otherSales={useOtherSales()}
        isIncomplete={useIsIncomplete()}
        onMsg={showMessage}
      />
    );
  },
  eta: function EInvoiceSection() {
    return <EInvoice docs={useLive(stores.documents)} co={useSettings().co} onMsg={showMessage} />;
  },
} satisfies SectionScreens;
