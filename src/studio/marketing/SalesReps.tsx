/*
 * Lists the representatives with their phone and commission terms, and takes new ones through a
 * form beside the list. Adding and deleting both hand setData a function that makes the new book
 * out of the present one. Deleting first looks through sales and payments, which refer to a
 * representative by id. The form checks its input, and empties and closes itself only after
 * setData has accepted the record.
 */
import { useState } from "react";

import { DeleteInTwo } from "../../core/forms/DeleteInTwo.tsx";
import { FormBeside } from "../../core/forms/FormBeside.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import type { SalesRep } from "../../core/records/marketing.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { Part } from "../Part.tsx";
import type { RepBookProps } from "./MarketingScreen.tsx";

/**
 * The mode decides how the rate is read: with "pct" 5 means 5% of the sale, with "fix" it means 5
 * in money for each sale. `as const` keeps the values literal, so that they fit SalesRep["mode"].
 */
const modes = [
  { value: "pct", label: "نسبة % من البيع" },
  { value: "fix", label: "مبلغ ثابت لكل عملية" },
] as const;

export function SalesReps({ data, setData, showBriefly }: RepBookProps) {
  const deleteRep = ({ id }: SalesRep) => {
    // Sales and payments hold only the id. Without this check their rows in the commission report
    // would lose the name.
    if ([...data.sales, ...data.pays].some(({ rep }) => rep === id))
      showBriefly("المندوب ليه عمليات أو مدفوعات مسجلة، مش هينفع تحذفه");
    else setData((book) => ({ ...book, reps: book.reps.filter((rep) => rep.id !== id) }));
  };
  return (
    <FormBeside
      label="مندوب جديد"
      form={(close) => <NewRep setData={setData} showBriefly={showBriefly} onAdded={close} />}
    >
      <Group label="المندوبين والمسوّقين" heading>
        {data.reps.length === 0 && <Empty title="لسه ما سجلتش حد. أضف أول مندوب من تحت." />}
        <Rows>
          {data.reps.map((rep) => (
            <Row
              key={rep.id}
              title={<span data-nolang="1">{rep.name}</span>}
              small={
                <>
                  {rep.ph && (
                    <bdi className="tx-n">
                      <WholeNumbers text={rep.ph} />
                    </bdi>
                  )}
                  {rep.ph && " — "}
                  {rep.mode === "fix"
                    ? `${formatMoney(rep.rate)} مبلغ ثابت للعملية`
                    : `${rep.rate}% من البيع`}
                </>
              }
              end={<DeleteInTwo onDelete={() => deleteRep(rep)} />}
            />
          ))}
        </Rows>
      </Group>
    </FormBeside>
  );
}

interface NewRepProps extends Omit<RepBookProps, "data"> {
  onAdded: () => void;
}

function NewRep({ setData, showBriefly, onAdded }: NewRepProps) {
  const [name, setName] = useState("");
  const [ph, setPh] = useState("");
  const [mode, setMode] = useState<SalesRep["mode"]>("pct");
  const [typed, setTyped] = useState("");
  const addRep = () => {
    const rate = typedAmount(typed);
    // The first reason that applies is shown; false means that nothing stands in the way. `!(rate
    // > 0)` also refuses NaN, which `rate <= 0` would let through. The upper limit holds for
    // percentages alone: 150 passes as a fixed amount but not as a percentage, and 100 passes as
    // both.
    const refusal =
      (!name.trim() && "اكتب اسم المندوب") ||
      (!(rate > 0) && "اكتب نسبة أو مبلغ العمولة") ||
      (mode === "pct" && rate > 100 && "النسبة لازم تكون من 1 إلى 100");
    if (refusal) {
      showBriefly(refusal);
      return;
    }
    const rep = { id: newId("mr"), name: name.trim(), ph: ph.trim(), mode, rate };
    const along = { done: "اتحفظ المندوب", forMs: 2500 };
    // On a falsy result the form stays open and keeps what was typed, so that it can be sent
    // again.
    if (!setData((book) => ({ ...book, reps: [...book.reps, rep] }), along)) return;
    setName("");
    setPh("");
    setTyped("");
    onAdded();
  };
  return (
    <>
      <div className="tx-fields">
        <TextField label="اسم المندوب" value={name} onChange={setName} />
        <TextField
          label="التليفون (اختياري)"
          type="tel"
          inputMode="tel"
          value={ph}
          onChange={setPh}
        />
      </div>
      <Part title="طريقة العمولة">
        <Segments label="طريقة العمولة" value={mode} onChange={setMode} options={modes} />
      </Part>
      <NumberField
        label={mode === "pct" ? "النسبة %" : "المبلغ"}
        unit={mode === "pct" && "%"}
        value={typed}
        onChange={setTyped}
      />
      <div className="tx-actions">
        <PlainButton disabled={isUnclearNumber(typed)} onClick={addRep}>
          إضافة مندوب
        </PlainButton>
      </div>
    </>
  );
}
