import { memo } from "react";

import { monthName } from "../../core/language/dayTexts.ts";
import type { Cheque } from "../../core/records/money.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { classes } from "../../kit/classes.ts";
import { Sum } from "../../kit/Sum.tsx";
import { ChequePanel } from "./ChequePanel.tsx";
import { chequeDate, chequeStateLabels, daysToCheque } from "./cheques.ts";
import type { ChequesScreenProps } from "./ChequesScreen.tsx";

export interface ChequeRowProps extends ChequesScreenProps {
  cheque: Cheque;
  /** Today's midnight, ms. */
  day: number;
  isOpen: boolean;
  onToggle: (chequeId: string) => void;
}

/** One cheque, led by its due day; it opens to what can be done about it. */
export const ChequeRow = memo(function ChequeRow(props: ChequeRowProps) {
  const { cheque, parties, day, isOpen, onToggle } = props;
  const { id, dir, no, bank, due, st, amt, cur } = cheque;
  const today = new Date(day);
  const days = daysToCheque(cheque, today);
  const isLate = days !== null && days < 0;
  const isSoon = days !== null && days >= 0 && days <= 7;
  const party = findRecord(parties, cheque.party);
  return (
    <li>
      <button
        type="button"
        className={classes("tx-row is-deep", isLate ? "is-r" : isSoon && "is-o")}
        aria-expanded={isOpen}
        onClick={() => onToggle(id)}
      >
        <DueDay date={chequeDate(cheque, today)} />
        <span className="tx-body">
          <b>
            <span>{dir === "in" ? "وارد من" : "صادر إلى"}</span>{" "}
            <span data-nolang={party && "1"}>{party?.name ?? "محذوف"}</span>
          </b>
          {(no || bank) && (
            <small>
              {no && <span>شيك</span>} <bdi data-nolang="1">{no}</bdi>
              {no && bank && " - "}
              <span data-nolang="1">{bank}</span>
            </small>
          )}
          <small>
            {due && (
              <>
                <span>استحقاق</span>{" "}
                <bdi className="tx-n">{due.replace(`/${today.getFullYear()}`, "")}</bdi>
                {" - "}
              </>
            )}
            <span>{chequeStateLabels[st]}</span>
            {(isLate || isSoon) && (
              <>
                {" - "}
                <b className="tx-cheque-due">{isLate ? "متأخر" : `يستحق خلال ${days} يوم`}</b>
              </>
            )}
          </small>
        </span>
        <span className={classes("tx-sum", isLate && "tx-is-out")}>
          <Sum value={formatMoney(amt)} unit={currencySymbol(cur)} />
        </span>
      </button>
      {isOpen && <ChequePanel {...props} name={party?.name ?? ""} />}
    </li>
  );
});

/** As on a wall calendar. */
const DueDay = ({ date }: { date: Date | null }) => (
  <span className="tx-leaf" aria-hidden="true">
    {date ? (
      <>
        <b>{date.getDate()}</b>
        <span data-nolang="1">{monthName(date)}</span>
      </>
    ) : (
      "؟"
    )}
  </span>
);
