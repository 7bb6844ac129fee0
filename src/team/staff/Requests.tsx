import { useState } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import type { HrRequest, HrRequestState } from "../../core/records/staff.ts";
import { newId } from "../../core/values/ids.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { useToday } from "../../core/values/useToday.ts";
import { Chips } from "../../kit/Chips.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import {
  activeEmployees,
  addHrRequest,
  deleteHrRequest,
  employeeName,
  goneEmployeeText,
  hrRequestKinds,
  hrRequestStates,
  isRequestWhole,
  labelOf,
  newestRequests,
  type RequestForm,
  setHrRequestState,
} from "./staff.ts";
import { staffWord } from "./staffWord.ts";
import type { StaffTabProps } from "./staffWork.ts";

/** Leave, permissions and advances: asked for here, and answered by the owner. */
export function Requests(props: StaffTabProps) {
  const { hr, setHr, work, setWork } = props;
  const [isOpen, setIsOpen] = useState(false);
  const all = newestRequests(hr);
  const shown = work.state === "all" ? all : all.filter(({ st }) => st === work.state);
  return (
    <>
      <NewRecord
        label={staffWord("طلب جديد")}
        heading={staffWord("الطلبات")}
        isOpen={isOpen}
        onOpen={setIsOpen}
      >
        <NewRequest {...props} />
      </NewRecord>
      <Chips<HrRequestState | "all">
        label={staffWord("الطلبات")}
        value={work.state}
        onChange={(state) => setWork({ state })}
        options={[
          { value: "all", label: `الكل (${all.length})` },
          ...hrRequestStates.map(({ value, label }) => ({
            value,
            label: `${label} (${all.filter(({ st }) => st === value).length})`,
          })),
        ]}
      />
      {shown.length === 0 ? (
        <Empty title="مفيش طلبات هنا." />
      ) : (
        <Group label="" aria-label={staffWord("الطلبات")}>
          <LongList
            items={shown}
            render={(request) => (
              <RequestCard
                key={request.id}
                request={request}
                name={employeeName(hr, request.eid)}
                onState={(st) => setHr((now) => setHrRequestState(now, request.id, st))}
                onDelete={() => setHr((now) => deleteHrRequest(now, request.id))}
              />
            )}
          />
        </Group>
      )}
    </>
  );
}

function NewRequest({ hr, setHr, work, setWork }: StaffTabProps) {
  const people = activeEmployees(hr);
  const today = useToday();
  const { eid: chosen, from = today, to: last = today } = work.request;
  // It counts as the first day while it lies before it: whoever types the 20th begins with the 2nd.
  const to = last < from ? from : last;
  // Who was stopped meanwhile is chosen no longer.
  const form = { ...work.request, from, to, eid: findRecord(people, chosen) ? chosen : "" };
  const set = (fields: Partial<RequestForm>) =>
    setWork({ request: { ...work.request, ...fields } });
  const save = () => {
    const [id, at] = [newId("rq"), Date.now()];
    const done = "اتسجل الطلب وهو في الانتظار.";
    if (setHr((now) => addHrRequest(now, form, id, at), { done })) set({ note: "" });
  };
  return (
    <>
      <p className="tx-soft">
        سجل طلب إجازة أو إذن أو سلفة لموظف، وبعدين وافق عليه أو ارفضه. السلفة بتتسجل هنا كطلب بس،
        والخصم بتكتبه إنت في كشف المرتبات.
      </p>
      <SelectField
        label="الموظف "
        value={form.eid}
        onChange={(eid) => set({ eid })}
        options={[
          { value: "", label: "اختار موظف" },
          ...people.map(({ id, name }) => ({ value: id, label: name, isName: true })),
        ]}
      />
      <ChoiceRow<HrRequest["k"]>
        label="نوع الطلب"
        value={form.k}
        onChange={(k) => set({ k })}
        options={hrRequestKinds}
      />
      <div className="tx-fields" onBlur={() => last < from && set({ to })}>
        <DateField
          label={staffWord("من")}
          fmt="iso"
          value={form.from}
          onChange={(day) => set({ from: day, to: day > to ? day : to })}
        />
        <DateField
          label={staffWord("إلى")}
          fmt="iso"
          value={last}
          onChange={(day) => set({ from, to: day })}
        />
      </div>
      <TextField label="ملاحظة (اختياري)" value={form.note} onChange={(note) => set({ note })} />
      <PlainButton wide disabled={!isRequestWhole(form)} onClick={save}>
        {staffWord("سجّل الطلب")}
      </PlainButton>
      {!form.eid && <MissingNote text="اختار موظف" />}
    </>
  );
}

/** One day stands alone. */
export const RequestDays = ({ from, to }: Pick<HrRequest, "from" | "to">) => (
  <bdi className="tx-n">{from === to ? from : `${from} → ${to}`}</bdi>
);

export const RequestState = ({ st }: Pick<HrRequest, "st">) => (
  <Tag tone={hrRequestStates.find(({ value }) => value === st)?.tone}>
    {labelOf(hrRequestStates, st)}
  </Tag>
);

interface RequestCardProps {
  request: HrRequest;
  name: string;
  onState: (st: HrRequestState) => void;
  onDelete: () => void;
}

const answers = [
  { value: "a", label: "موافقة" },
  { value: "r", label: "رفض" },
  { value: "p", label: "رجّعه للانتظار" },
] as const;

const RequestCard = ({ request, name, onState, onDelete }: RequestCardProps) => (
  <li className="tx-request">
    <div className="tx-between">
      <div>
        <b data-nolang={name === goneEmployeeText ? undefined : "1"}>{name}</b>
        {" · "}
        <span>{labelOf(hrRequestKinds, request.k)}</span>
      </div>
      <RequestState st={request.st} />
    </div>
    <small className="tx-soft">
      <RequestDays {...request} />
    </small>
    {request.note && (
      <p data-nolang="1">
        <WholeNumbers text={request.note} />
      </p>
    )}
    <div className="tx-actions">
      {answers.map(
        ({ value, label }) =>
          request.st !== value && (
            <PlainButton
              key={value}
              variant={value === "a" ? undefined : "secondary"}
              compact
              onClick={() => onState(value)}
            >
              {label}
            </PlainButton>
          ),
      )}
      <PlainButton variant="ghost" compact onClick={onDelete}>
        {staffWord("مسح")}
      </PlainButton>
    </div>
  </li>
);
