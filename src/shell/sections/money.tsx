import { memo, useState } from "react";

import { stores } from "../../books/books.ts";
import { accountGoneText } from "../../books/postings/posting.ts";
import { clearCheque } from "../../books/postings/settlePosting.ts";
import {
  cancelWeighTicket,
  correctWeights,
  recordFirstWeight,
  recordSecondWeight,
  type WeighDraft,
} from "../../books/postings/weighPosting.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import { ChequesScreen } from "../../money/cheques/ChequesScreen.tsx";
import { ExpensesScreen } from "../../money/expenses/ExpensesScreen.tsx";
import { MarketPricesScreen } from "../../money/market/MarketPricesScreen.tsx";
import { WeighbridgeScreen } from "../../money/weighbridge/WeighbridgeScreen.tsx";
import { loadRunOptions } from "../../settings/runOptions.ts";
import { changerOf, post } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Expenses = memo(ExpensesScreen);
const Cheques = memo(ChequesScreen);
const Weighbridge = memo(WeighbridgeScreen);

const recordExpense = changerOf("cash", { gone: accountGoneText, log: "تسجيل مصروف" });

const changeCheques = changerOf("cheques", {
  kind: "chq",
  gone: "الشيك ده اتغيّر أو اتمسح من جهاز تاني، فمفيش حاجة اتعملت.",
  log: "تعديل في الشيكات",
});
const clear = (chequeId: string, boxId: string) => post(clearCheque, { chequeId, boxId });

const weighFirst = (draft: WeighDraft) =>
  post(recordFirstWeight, draft, { done: "اتسجلت الوزنة الأولى." });
const weighSecond = (id: string, w2: number) =>
  post(recordSecondWeight, { id, w2 }, { done: "اتسجلت الوزنة الثانية واتحدث المخزن." });
const correct = (id: string, w1: number, w2: number) =>
  post(correctWeights, { id, w1, w2 }, { done: "اتسجل تصحيح الأوزان." });
const cancel = (id: string) => post(cancelWeighTicket, id, { done: "اتلغت الوزنة." });

export const moneySections = {
  exp: function ExpensesSection() {
    return <Expenses boxes={useLive(stores.cash)} onChange={recordExpense} />;
  },
  chq: function ChequesSection() {
    return (
      <Cheques
        cheques={useLive(stores.cheques)}
        parties={useParties().all}
        boxes={useLive(stores.cash)}
        onChange={changeCheques}
        onClear={clear}
        onMsg={showMessage}
      />
    );
  },
  wgh: function WeighbridgeSection() {
    return (
      <Weighbridge
        tickets={useLive(stores.weighings)}
        parties={useParties().all}
        items={useLive(stores.items)}
        onNew={weighFirst}
        onSecond={weighSecond}
        onFix={correct}
        onCancel={cancel}
      />
    );
  },
  mkt: function MarketSection() {
    const [{ rateMin }] = useState(loadRunOptions);
    return <MarketPricesScreen everyMinutes={rateMin} />;
  },
} satisfies SectionScreens;
