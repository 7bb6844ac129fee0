import { loadDeletePin } from "../../core/access/deletePin.ts";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";

interface PinAdviceProps {
  /** What the button says, where it does more than lead to the PIN. */
  label?: string;
  onPin: () => void;
}

/** The lock screen can wipe the device, so that nobody is locked out for good. The owner learns in time what stops others. */
export const PinAdvice = ({ label = "فعّل الرقم السري", onPin }: PinAdviceProps) =>
  loadDeletePin() ? null : (
    <Callout
      tone="note"
      title="من غير رقم سري للحذف، أي حد ماسك الجهاز يقدر يمسح بيانات المحل من شاشة القفل."
      actions={
        <PlainButton variant="secondary" compact onClick={onPin}>
          {label}
        </PlainButton>
      }
    />
  );
