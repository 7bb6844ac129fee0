import { toTitle } from "../../core/language/language.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { Dialog } from "../../kit/Dialog.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";

interface SendConfirmationProps {
  name: string;
  phone: string;
  amount: string;
  date: string;
  onSend: () => void;
  onClose: () => void;
}

/** A last look at who is reminded of what, before the chat opens. */
export function SendConfirmation(props: SendConfirmationProps) {
  const { name, phone, amount, date, onSend, onClose } = props;
  useBackClose(true, onClose);
  return (
    <Dialog
      title="راجع قبل ما واتساب يفتح"
      alertLabel="تأكيد الإرسال"
      onClose={onClose}
      actions={
        <>
          <PlainButton onClick={onSend}>تأكيد وافتح واتساب</PlainButton>
          <PlainButton variant="secondary" onClick={onClose}>
            رجوع
          </PlainButton>
        </>
      }
    >
      <div className="tx-stack">
        <dl className="tx-sums">
          <div>
            <dt>{`${toTitle}:`}</dt>
            <dd>
              <span data-nolang="1">{name}</span>
              {" · "}
              <bdi className="tx-n">{`+${phone}`}</bdi>
            </dd>
          </div>
          <div>
            <dt>المبلغ:</dt>
            <dd>{amount}</dd>
          </div>
          <div>
            <dt>موعد التحصيل:</dt>
            <dd>{date}</dd>
          </div>
        </dl>
        <small className="tx-soft">
          واتساب هيفتح والرسالة جاهزة، وإنت اللي بتدوس إرسال. مفيش حاجة بتتبعت من غير كده.
        </small>
      </div>
    </Dialog>
  );
}
