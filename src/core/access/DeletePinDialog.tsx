import { type FormEvent, useEffect, useId, useState } from "react";

import { Dialog } from "../../kit/Dialog.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { useBackClose } from "../navigation/useBackClose.ts";
import { lockedText } from "./attemptLimit.ts";
import { answerPinRequest, checkDeletePin, pinAttempts, registerPinDialog } from "./deletePin.ts";

/** Asks for the delete PIN whenever `confirmDeletePin` wants it. Draw one at a time; before the login there is no back button. */
export function DeletePinDialog({ hasBackButton = true }: { hasBackButton?: boolean }) {
  const [request, setRequest] = useState({ isOpen: false, count: 0 });
  useEffect(
    () => registerPinDialog(() => setRequest(({ count }) => ({ isOpen: true, count: count + 1 }))),
    [],
  );
  const answer = (isAllowed: boolean) => {
    setRequest(({ count }) => ({ isOpen: false, count }));
    answerPinRequest(isAllowed);
  };
  useBackClose(request.isOpen && hasBackButton, () => answer(false));
  return request.isOpen && <PinQuestion key={request.count} onAnswer={answer} />;
}

function PinQuestion({ onAnswer }: { onAnswer: (isAllowed: boolean) => void }) {
  const form = useId();
  const [pin, setPin] = useState("");
  const [error, setError] = useState("");

  const confirm = (event: FormEvent) => {
    event.preventDefault();
    if (pinAttempts.secondsLeft() > 0) return setError("استنى شوية وجرّب تاني.");
    if (checkDeletePin(pin.trim())) {
      pinAttempts.clear();
      return onAnswer(true);
    }
    setPin("");
    setError(pinAttempts.countWrong() ? lockedText : "الرقم السري غلط.");
  };

  const actions = (
    <>
      <PlainButton type="submit" form={form} disabled={!pin.trim()}>
        تأكيد
      </PlainButton>
      <PlainButton variant="secondary" onClick={() => onAnswer(false)}>
        إلغاء
      </PlainButton>
    </>
  );
  return (
    <Dialog title="الرقم السري للحذف" onClose={() => onAnswer(false)} actions={actions}>
      <p>الحذف أو المسح محتاج الرقم السري اللي إنت حطيته.</p>
      <form id={form} onSubmit={confirm}>
        <TextField
          label="الرقم السري"
          type="password"
          inputMode="numeric"
          autoFocus
          value={pin}
          onChange={setPin}
          error={error}
        />
      </form>
    </Dialog>
  );
}
