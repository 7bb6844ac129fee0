import { Button } from "../../core/forms/Button.tsx";
import { formatMoney } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { findProjectIdea } from "./projectIdeas.ts";
import { type FeasibilityStudy, studyMark } from "./study.ts";
import { type FeasibilityInput, ideaInputs, inputUnit } from "./studyInputs.ts";

interface StudyInputsProps {
  study: FeasibilityStudy;
  onChange: (fields: Partial<FeasibilityStudy>) => void;
}

export function StudyInputs({ study, onChange }: StudyInputsProps) {
  const { v, cur, typ } = study;
  const mark = studyMark(study);
  const label = (input: FeasibilityInput) => (
    <>
      <span>{input.l}</span>
      {input.u && (
        <>
          {" "}
          (<span>{inputUnit(input, mark)}</span>)
        </>
      )}
      {cur === "EGP" && input.def !== undefined && (
        <>
          <span>، المنشور</span> <bdi>{formatMoney(input.def)}</bdi>
        </>
      )}
    </>
  );
  return (
    <Group label="الأرقام المستخدمة ومصادرها (عدّل أي رقم)" heading>
      <p>
        كل رقم تحت له مصدر وتاريخ. اكتب رقمك في الخانة لو مختلف، وسيبها فاضية لاستخدام الرقم المنشور.
      </p>
      <div className="tx-fields">
        {ideaInputs(findProjectIdea(typ)).map((input) => (
          <NumberField
            key={input.k}
            label={label(input)}
            value={v[input.k] ?? ""}
            onChange={(text) => onChange({ v: { ...v, [input.k]: text } })}
            hint={<InputSource input={input} isTyped={Boolean(v[input.k])} />}
          />
        ))}
      </div>
      <Button variant="ghost" onClick={() => onChange({ v: {} })}>
        رجّع الأرقام المنشورة
      </Button>
    </Group>
  );
}

interface InputSourceProps {
  input: FeasibilityInput;
  isTyped: boolean;
}

function InputSource({ input: { s, d, n }, isTyped }: InputSourceProps) {
  if (!s) return isTyped ? "" : <span className="tx-is-wait">بدون مصدر موثوق: اكتبه</span>;
  return (
    <>
      <span>المصدر:</span> <span>{s}</span>
      {d && (
        <>
          {" · "}
          <bdi>{d}</bdi>
        </>
      )}
      {n && (
        <>
          {" · "}
          <span>{n}</span>
        </>
      )}
    </>
  );
}
