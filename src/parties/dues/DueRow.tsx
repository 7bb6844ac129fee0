import { memo, useState } from "react";

import { BalanceText } from "../../core/forms/BalanceText.tsx";
import { Button } from "../../core/forms/Button.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { dueDayLabel, formatClock12h, isClockTime, timeAgoText } from "../../core/values/dues.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { contactLogKinds } from "../../core/values/reminders.ts";
import { Sum } from "../../kit/Sum.tsx";
import { initials } from "../initials.ts";
import { DeleteDue } from "./DeleteDue.tsx";
import { goneName, isPaid } from "./dueBook.ts";
import type { ChangeDues } from "./dueChanges.ts";
import { DuePanel, type DueRowProps } from "./DuePanel.tsx";
import { DuePhone } from "./DuePhone.tsx";

/** One due. A pending one opens to what can be done about it. */
export const DueRow = memo(function DueRow(props: DueRowProps) {
  const { due, parties, days, isOpen, onToggle, setDues } = props;
  const party = findRecord(parties, due.party);
  const name = party?.name ?? goneName;
  const isDone = due.st === "d";
  const head = <DueHead due={due} party={party} name={name} days={days} />;
  return (
    <li className={`tx-due-row ${stateClass(due, days)}`}>
      {isDone ? (
        <div className="tx-row is-deep">{head}</div>
      ) : (
        <button
          type="button"
          className="tx-row is-deep"
          aria-expanded={isOpen}
          onClick={() => onToggle(due.id)}
        >
          {head}
        </button>
      )}
      <DuePhone due={due} party={party} setDues={setDues} />
      {isDone && <DoneEnd due={due} party={party} name={name} setDues={setDues} />}
      {!isDone && isOpen && <DuePanel {...props} party={party} name={name} />}
    </li>
  );
});

function stateClass(due: Due, days: number | null): string {
  if (isPaid(due)) return "is-done";
  if (days === null || days > 3) return "";
  if (days < 0) return "is-r";
  return days === 0 ? "is-o" : "is-soon";
}

interface DueHeadProps {
  due: Due;
  party: Party | undefined;
  name: string;
  days: number | null;
}

function DueHead({ due, party, name, days }: DueHeadProps) {
  const { tm = "", log = [] } = due;
  const last = log.at(-1);
  return (
    <>
      <span className="tx-dot" data-nolang="1" aria-hidden="true">
        {initials(name)}
      </span>
      <span className="tx-body">
        <b data-nolang={party ? "1" : undefined}>{name}</b>
        <small>
          <bdi className="tx-n">{due.due}</bdi>
          {isClockTime(tm) && (
            <>
              {" · "}
              <Clock time={tm} />
            </>
          )}
          {" · "}
          <span className="tx-due-state">{isPaid(due) ? "تم" : dueDayLabel(days)}</span>
          {due.note && (
            <>
              {" · "}
              <TypedText text={due.note} />
            </>
          )}
        </small>
        {party && (
          <small>
            {"رصيد الحساب دلوقتي: "}
            <BalanceText party={party} />
          </small>
        )}
        {last && (
          <small>
            {"آخر تواصل: "}
            <span>{contactLogKinds[last.k] ?? last.k}</span> <span>{timeAgoText(last.t)}</span>
            {" · "}
            <span>{`${log.length} مرة`}</span>
          </small>
        )}
      </span>
      <span className="tx-sum">
        <Sum value={formatMoney(due.amt)} unit={currencySymbol(due.cur)} />{" "}
        <small>{due.dir === "in" ? "لينا" : "علينا"}</small>
      </span>
    </>
  );
}

/** Half of the day and time apart: each has its own English. */
function Clock({ time }: { time: string }) {
  const [clock, half] = formatClock12h(time).split(" ");
  return (
    <span>
      <bdi className="tx-n">{clock}</bdi> <span>{half}</span>
    </span>
  );
}

interface DoneEndProps {
  due: Due;
  party: Party | undefined;
  name: string;
  setDues: ChangeDues;
}

function DoneEnd({ due, party, name, setDues }: DoneEndProps) {
  const [isDeleting, setIsDeleting] = useState(false);
  return (
    <div className="tx-due-end">
      {isDeleting ? (
        <DeleteDue {...{ due, party, name, setDues }} onClose={() => setIsDeleting(false)} />
      ) : (
        <>
          <small className="tx-soft">
            {due.posted ? "اتسجل في الحساب" : "ما اتسجلش في الحساب"}
          </small>
          <Button variant="ghost" compact className="tx-is-out" onClick={() => setIsDeleting(true)}>
            حذف
          </Button>
        </>
      )}
    </div>
  );
}
