import { BlockSwitch } from "../../core/forms/BlockSwitch.tsx";
import { ownerNeededText } from "../ownerNeededText.ts";

interface PartyBlockProps {
  isBlocked: boolean;
  onChange: (isBlocked: boolean) => void;
}

export const PartyBlock = ({ isBlocked, onChange }: PartyBlockProps) => (
  <BlockSwitch
    isBlocked={isBlocked}
    onChange={onChange}
    title={isBlocked ? "الحساب ده محظور" : "حظر التعامل"}
    text={
      isBlocked
        ? "مفيش فواتير ولا حركات جديدة ولا بيع في الكاشير غير بتجاوز من صاحب النشاط. سندات القبض شغالة."
        : "لو فعلته، الحساب بيتحط في القائمة الحمراء وبيتمنع التعامل الجديد معاه."
    }
    refusal={ownerNeededText}
  />
);
