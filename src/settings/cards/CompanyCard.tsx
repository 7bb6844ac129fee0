import { useEffect, useLayoutEffect, useRef, useState } from "react";

import type { Along } from "../../core/records/change.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";

interface CompanyCardProps {
  company: CompanyInfo;
  /** Takes only the fields that were typed: the others may have been changed on another device. */
  onSave: (typed: Partial<CompanyInfo>, along: Along) => boolean;
}

const saveDelayMs = 500;

/** The business as it stands on top of statements, reports and prints. Saves itself shortly after the typing. */
export function CompanyCard({ company, onSave }: CompanyCardProps) {
  const [typed, setTyped] = useState<Partial<CompanyInfo>>({});
  const saveTyped = (along: Along = { isTyping: true }) => {
    if (Object.keys(typed).length === 0 && !along.done) return;
    if (onSave(typed, along)) setTyped({});
  };
  const newestSave = useRef(saveTyped);
  useLayoutEffect(() => {
    newestSave.current = saveTyped;
  });
  useEffect(() => {
    const timer = setTimeout(() => newestSave.current(), saveDelayMs);
    return () => clearTimeout(timer);
  }, [typed]);
  // Who types and leaves at once has typed it all the same.
  useEffect(() => () => newestSave.current(), []);

  const field = (name: keyof CompanyInfo) => ({
    value: typed[name] ?? company[name],
    onChange: (text: string) => setTyped({ ...typed, [name]: text }),
  });
  return (
    <Group label="بيانات الشركة" heading>
      <p>الاسم والبيانات دي بتظهر في أعلى كشوف الحساب والتقارير وعند الطباعة.</p>
      <div className="tx-fields">
        <TextField label="اسم الشركة" {...field("name")} />
        <TextField label="التليفون" type="tel" inputMode="tel" dir="ltr" {...field("phone")} />
        <TextField label="العنوان" {...field("addr")} />
        <TextField label="الرقم الضريبي / السجل التجاري" {...field("tax")} />
      </div>
      <TextField label="ملاحظة أسفل الكشوف (اختياري)" {...field("note")} />
      <div className="tx-actions">
        <PlainButton onClick={() => saveTyped({ done: "تم حفظ بيانات الشركة", forMs: 2500 })}>
          حفظ بيانات الشركة
        </PlainButton>
      </div>
    </Group>
  );
}
