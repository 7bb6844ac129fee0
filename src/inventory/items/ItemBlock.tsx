import { BlockSwitch } from "../../core/forms/BlockSwitch.tsx";

interface ItemBlockProps {
  isBlocked: boolean;
  onChange: (isBlocked: boolean) => void;
}

export const ItemBlock = ({ isBlocked, onChange }: ItemBlockProps) => (
  <BlockSwitch
    isBlocked={isBlocked}
    onChange={onChange}
    title={isBlocked ? "الصنف ده محظور" : "حظر الصنف"}
    text={
      isBlocked
        ? "مفيش بيع ولا فواتير بالصنف ده غير بتجاوز من صاحب النشاط."
        : "لو فعلته، الصنف بيتمنع في الكاشير والفواتير."
    }
    refusal="محتاج صلاحية صاحب النشاط عشان ترفع حظر الصنف."
  />
);
