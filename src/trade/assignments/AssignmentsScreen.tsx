import { type CSSProperties, type ReactNode, useState } from "react";

import { FormBeside } from "../../core/forms/FormBeside.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Answer } from "../../core/records/change.ts";
import type { Party } from "../../core/records/party.ts";
import type { Assignment } from "../../core/records/trade.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { assignmentKinds, assignmentStatuses } from "./assignmentLabels.ts";
import {
  assignmentPaid,
  assignmentProgress,
  assignmentRest,
  assignmentTotals,
} from "./assignments.ts";
import { AssignmentView } from "./AssignmentView.tsx";
import { type NewAssignment, NewAssignmentForm } from "./NewAssignmentForm.tsx";

export interface AssignmentEvents {
  onNew: (assignment: NewAssignment) => boolean;
  /** The form shows a refusal itself. */
  onPay: (assignment: Assignment, amount: number, note: string, boxId: string) => Answer;
  onDelPay: (assignment: Assignment, paymentId: string) => boolean;
  onStatus: (assignment: Assignment, status: Assignment["st"]) => boolean;
  onEditVal: (assignment: Assignment, value: number) => boolean;
  onDel: (assignment: Assignment) => boolean;
}

interface AssignmentsScreenProps extends AssignmentEvents {
  list: readonly Assignment[];
  parties: readonly Party[];
  boxes: readonly CashBox[];
  /** The capital planner, as the shell put it together. */
  planner?: ReactNode;
}

const views = [
  { value: "list", label: "التكليفات" },
  { value: "plan", label: "تخطيط رأس المال" },
] as const;

/** Work placed with a factory, a company or a project: what it is worth and what was paid. */
export function AssignmentsScreen(props: AssignmentsScreenProps) {
  const { list, parties, boxes, planner, ...events } = props;
  const [view, setView] = useState<(typeof views)[number]["value"]>("list");
  const [openId, setOpenId] = useState("");
  const open = findRecord(list, openId);
  const close = () => setOpenId("");
  return (
    <>
      {planner && (
        <Segments
          label="اختر"
          value={view}
          onChange={(next) => {
            setView(next);
            close();
          }}
          options={views}
        />
      )}
      {view === "plan" && planner}
      {view === "list" && (
        <FormBeside
          label="تكليف جديد"
          form={(done) => (
            <NewAssignmentForm
              parties={parties}
              onNew={(assignment) => {
                const isStored = events.onNew(assignment);
                if (isStored) done();
                return isStored;
              }}
            />
          )}
          record={
            open && (
              <AssignmentView
                key={open.id}
                assignment={open}
                party={findRecord(parties, open.pid)}
                boxes={boxes.filter(({ cur }) => cur === open.cur)}
                {...events}
                onClose={close}
              />
            )
          }
          onCloseRecord={close}
        >
          <AssignmentList list={list} onOpen={setOpenId} />
        </FormBeside>
      )}
    </>
  );
}

const statusTones = { new: "info", run: "wait", done: "in", cancel: undefined } as const;
type Filter = "all" | Assignment["st"];
const statuses = Object.entries(assignmentStatuses) as [Assignment["st"], string][];

function AssignmentList({
  list,
  onOpen,
}: {
  list: readonly Assignment[];
  onOpen: (id: string) => void;
}) {
  const [filter, setFilter] = useState<Filter>("all");
  const totals = assignmentTotals(list);
  const shown = list.filter(({ st }) => filter === "all" || st === filter).reverse();
  return (
    <>
      {totals.map(({ cur, value, paid, rest }) => {
        const unit = currencySymbol(cur);
        return (
          <Figures
            key={cur}
            items={[
              { label: "القيمة", value: formatMoney(value), unit },
              { label: "مدفوع", value: formatMoney(paid), unit },
              { label: "باقي", value: formatSigned(rest), unit, wait: rest > 0 },
            ]}
          />
        );
      })}
      <Group label="التكليفات" heading>
        <Chips<Filter>
          label="الحالة"
          value={filter}
          onChange={setFilter}
          options={[
            { value: "all", label: "الكل" },
            ...statuses.map(([value, label]) => ({ value, label })),
          ]}
        />
        {shown.length === 0 && <Empty title="لسه ما فيش تكليفات. اضغط تكليف جديد." />}
        <Rows>
          {shown.map((assignment) => (
            <AssignmentRow
              key={assignment.id}
              assignment={assignment}
              onOpen={() => onOpen(assignment.id)}
            />
          ))}
        </Rows>
      </Group>
    </>
  );
}

function AssignmentRow({ assignment, onOpen }: { assignment: Assignment; onOpen: () => void }) {
  const { st, kind, no, name, desc, val, cur } = assignment;
  const unit = currencySymbol(cur);
  return (
    <li>
      <button type="button" className="tx-spent" onClick={onOpen}>
        <b data-nolang="1">{name}</b>
        <b>
          <Sum value={formatMoney(val)} unit={unit} />
        </b>
        <small className="tx-whole">
          <Tag tone={statusTones[st]}>{assignmentStatuses[st]}</Tag>{" "}
          <span>{assignmentKinds[kind]}</span> · <bdi>{no}</bdi>
        </small>
        {desc && (
          <small className="tx-whole" data-nolang="1">
            {desc}
          </small>
        )}
        <i style={{ "--w": `${assignmentProgress(assignment)}%` } as CSSProperties} />
        <small>
          <span>مدفوع</span> <Sum value={formatMoney(assignmentPaid(assignment))} unit={unit} />
        </small>
        <small>
          <span>باقي</span> <Sum value={formatSigned(assignmentRest(assignment))} unit={unit} />
        </small>
      </button>
    </li>
  );
}
