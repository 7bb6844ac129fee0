import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";

interface PhotoInvoicesCardProps {
  isDirect: boolean;
  onChange: (isDirect: boolean) => void;
}

export const PhotoInvoicesCard = ({ isDirect, onChange }: PhotoInvoicesCardProps) => (
  <Group label="تصوير الفواتير" heading>
    <ChoiceRow
      label="تنزيل الفواتير المصورة مباشرة"
      value={isDirect ? "on" : "off"}
      onChange={(answer) => onChange(answer === "on")}
      options={[
        { value: "on", label: "شغال" },
        { value: "off", label: "متوقف (دايمًا مراجعة)" },
      ]}
    />
    <p>
      لما القراءة الذكية تكون واثقة (العميل معروف، المبالغ والعملة واضحة)، الفاتورة بتتسجل لوحدها:
      الآجل على حساب العميل، والكاش في الخزينة وبيخصم من المخزن. أي شك بيرجع لشاشة المراجعة، وتقدر
      تتراجع عن أي تسجيل تلقائي.
    </p>
  </Group>
);
