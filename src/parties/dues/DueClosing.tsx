import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { Switch } from "../../kit/Switch.tsx";
import { alreadyPaidOn } from "./alreadyPaid.ts";
import { DeleteDue } from "./DeleteDue.tsx";
import { dueAmountText } from "./dueActions.ts";
import type { ChangeDues } from "./dueChanges.ts";

interface DueClosingProps {
  due: Due;
  party: Party | undefined;
  name: string;
  setDues: ChangeDues;
  onCollect: (due: Due, isPosted: boolean) => boolean;
  onToggle: (dueId: string) => void;
}

const textsOf = {
  in: { done: "تم التحصيل", post: "سجّل التحصيل في حساب", sure: "تأكيد التحصيل" },
  out: { done: "تم السداد", post: "سجّل السداد في حساب", sure: "تأكيد السداد" },
};

/** Ends a due: money came in or went out, or it should not have been there. */
export function DueClosing({ due, party, name, setDues, onCollect, onToggle }: DueClosingProps) {
  const [step, setStep] = useState<"confirm" | "delete">();
  const [isPosted, setIsPosted] = useState(true);
  const [paidOn, setPaidOn] = useState("");
  const texts = textsOf[due.dir];
  const back = () => setStep(undefined);
  const close = (isRecorded: boolean) => {
    if (onCollect(due, isRecorded)) onToggle(due.id);
  };
  if (step === "delete") return <DeleteDue {...{ due, party, name, setDues }} onClose={back} />;
  if (step === "confirm") {
    return (
      <div className="tx-stack tx-due-sure">
        {party && (
          <Switch
            label={
              <>
                <span>{texts.post}</span> <span data-nolang="1">{name}</span>{" "}
                <bdi>{`(${dueAmountText(due)})`}</bdi>
              </>
            }
            hint={
              paidOn
                ? `فيه دفعة متسجلة يوم ${paidOn}. لو دي فلوس تانية، شغّل الزرار.`
                : "لو بتسجلها بسند أو شيك، اقفل الزرار."
            }
            checked={isPosted}
            onChange={setIsPosted}
          />
        )}
        {isPosted && <NoBoxNote />}
        <div className="tx-actions">
          <Button onClick={() => close(isPosted)}>{texts.sure}</Button>
          <Button variant="secondary" onClick={back}>
            إلغاء
          </Button>
        </div>
      </div>
    );
  }
  return (
    <div className="tx-actions">
      <Button
        onClick={() => {
          if (due.amt === 0) return close(false); // a voucher has recorded it
          const day = party ? alreadyPaidOn(due, party) : "";
          setPaidOn(day);
          setIsPosted(!day);
          setStep("confirm");
        }}
      >
        {texts.done}
      </Button>
      <Button variant="danger" onClick={() => setStep("delete")}>
        حذف
      </Button>
    </div>
  );
}
