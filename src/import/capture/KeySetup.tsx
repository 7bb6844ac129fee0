import { useState } from "react";

import { type GeminiKey, geminiKeyPage, usualModel } from "../../core/ai/geminiRequest.ts";
import { Button } from "../../core/forms/Button.tsx";
import { openExternal } from "../../core/host/openExternal.ts";
import { TextField } from "../../kit/TextField.tsx";

interface KeySetupProps {
  gem: GeminiKey;
  /** The choice of the AI needs a key first. */
  isNeeded: boolean;
  onSave: (key: GeminiKey) => void;
}

/** The way to a key of one's own, once. */
export function KeySetup({ gem, isNeeded, onSave }: KeySetupProps) {
  const [key, setKey] = useState(gem.k);
  const [model, setModel] = useState(gem.m);
  return (
    <details className="tx-fold" open={isNeeded || undefined}>
      <summary>
        {gem.k ? "إعداد القراءة الذكية (متفعّل ✓)" : "إعداد القراءة الذكية (مرة واحدة)"}
      </summary>
      <ol>
        <li>اضغط الزرار تحت لفتح صفحة المفتاح، وادخل بحساب جوجل بتاعك.</li>
        <li>دوس Create API key وانسخ المفتاح.</li>
        <li>ارجع هنا والصقه في الخانة واضغط حفظ.</li>
      </ol>
      <Button variant="secondary" onClick={() => openExternal(`https://${geminiKeyPage}`)}>
        فتح صفحة المفتاح
      </Button>
      <small>
        المفتاح بيتحفظ على الجهاز ده بس ومش بيدخل في النسخ الاحتياطية ولا المزامنة، وما تبعتوش لأي حد.
      </small>
      <small>
        الصورة بتتبعت لجوجل عشان تتقرأ. على الخطة المجانية جوجل ممكن تستخدم المحتوى لتحسين خدماتها.
        لو الفواتير حساسة، فعّل الفوترة (Billing) على المشروع في جوجل.
      </small>
      <TextField
        label="مفتاح جوجل (API key)"
        type="password"
        dir="ltr"
        value={key}
        onChange={setKey}
      />
      <TextField
        label="اسم الموديل (سيبه كده في الغالب)"
        placeholder={usualModel}
        dir="ltr"
        value={model}
        onChange={setModel}
      />
      <Button onClick={() => onSave({ k: key.trim(), m: model.trim() })}>حفظ</Button>
    </details>
  );
}
