import { memo } from "react";

import { stores } from "../../books/books.ts";
import { deleteCashEntry } from "../../books/postings/deleteCashEntry.ts";
import { accountGoneText } from "../../books/postings/posting.ts";
import { addRate } from "../../books/postings/ratePosting.ts";
import { useSettings } from "../../books/readiness.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { RateRecord } from "../../core/records/money.ts";
import { builtinCurrencyNames, latestRateRow } from "../../core/values/currencies.ts";
import { RatesScreen } from "../../money/rates/RatesScreen.tsx";
import { CashAccountsScreen } from "../../money/treasury/CashAccountsScreen.tsx";
import { TreasuryHub, type TreasuryTab } from "../../money/treasury/TreasuryHub.tsx";
import { documentsMode } from "../navigation/navigation.ts";
import { useSections } from "../navigation/useSections.ts";
import { changerOf, post } from "../post.ts";
import { documentsElement, reconciliationElement } from "./documents.tsx";
import type { SectionScreens } from "./sectionScreens.ts";

const Hub = memo(TreasuryHub);
const Accounts = memo(CashAccountsScreen);
const Rates = memo(RatesScreen);

const boxRules = { kind: "cash", gone: accountGoneText } as const;
const changeStatement = changerOf("cash", { ...boxRules, log: "تعديل في كشف الخزينة" });
const addBox = changerOf("cash", { ...boxRules, log: "إنشاء حساب خزينة" });
const createAccount = (box: CashBox) => addBox((boxes) => [...boxes, box]);
const changeBoxes = changerOf("cash", { ...boxRules, log: "تعديل في الخزينة والبنوك" });

const deleteEntry = (boxId: string, entryId: string, why: string) =>
  post(deleteCashEntry, { boxId, entryId }, { why });
const appendRate = (record: RateRecord) => post(addRate, record);

function AccountsTab() {
  const boxes = useLive(stores.cash);
  const rates = latestRateRow(useLive(stores.rates));
  return (
    <Accounts
      boxes={boxes}
      onChange={changeBoxes}
      onDelete={deleteEntry}
      onMsg={showMessage}
      rates={rates}
    />
  );
}
const accounts = <AccountsTab />;
const vouchers = documentsElement(["rcpt", "pay", "list"]);

function Treasury({ start }: { start: TreasuryTab }) {
  const boxes = useLive(stores.cash);
  const { canOpen } = useSections();
  return (
    <Hub
      boxes={boxes}
      onChange={changeStatement}
      onNew={createAccount}
      start={start}
      canAcc={canOpen("cash")}
      onVoucherKind={documentsMode.set}
      vouchers={(canOpen("tre") || canOpen("cash")) && vouchers}
      accounts={accounts}
      reconciliation={reconciliationElement}
    />
  );
}

export const treasurySections = {
  cash: () => <Treasury start="ov" />,
  tre: () => <Treasury start="vch" />,
  rates: function RatesSection() {
    const rates = useLive(stores.rates);
    const { cur } = useSettings();
    return <Rates rates={rates} codes={ownCodes(cur)} onAdd={appendRate} />;
  },
} satisfies SectionScreens;

const ownCodes = (currencies: object) =>
  Object.keys(currencies).filter((code) => !Object.hasOwn(builtinCurrencyNames, code));
