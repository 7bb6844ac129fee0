import { useState } from "react";

import { appVersion } from "../../core/appInfo.ts";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { good, refused, type Tell, type Told } from "../../core/messages.ts";
import { type StoreCheckResult, verifyAllKeys } from "../../core/storage/storeCheck.ts";
import { storedCharacters } from "../../core/storage/storedCharacters.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { DataCounts } from "../dataCounts.ts";
import { dataSizeText } from "../dataSize.ts";

interface ControlCentreCardProps {
  counts: DataCounts;
  onMsg: Tell;
}

const links = [
  { id: "sync", label: "المزامنة بين الأجهزة" },
  { id: "backup", label: "نسخة احتياطية واستعادة" },
  { id: "rates", label: "أسعار الصرف" },
  { id: "rep", label: "التقارير" },
  { id: "import", label: "استيراد إكسل" },
] as const;

export function ControlCentreCard({ counts, onMsg }: ControlCentreCardProps) {
  // Reads everything that is stored: once an opening, not at every key press.
  const [size] = useState(() => dataSizeText(storedCharacters()));
  const [isChecking, setChecking] = useState(false);
  const check = async () => {
    setChecking(true);
    onMsg(checkText(await verifyAllKeys()));
    setChecking(false);
  };
  return (
    <Group label="مركز التحكم" heading>
      <Figures
        columns={5}
        items={[
          { label: "العملاء", value: counts.cust },
          { label: "الموردين", value: counts.supp },
          { label: "الحركات", value: counts.ent },
          { label: "أصناف المخزون", value: counts.items },
          { label: "حسابات الخزينة", value: counts.boxes },
          { label: "الصفقات", value: counts.deals },
          { label: "الشحنات", value: counts.ships },
          { label: "أسعار صرف مسجلة", value: counts.rates },
          { label: "حجم البيانات", value: size },
          { label: "إصدار البرنامج", value: appVersion },
        ]}
      />
      <div className="tx-actions">
        <PlainButton variant="secondary" busy={isChecking} onClick={() => void check()}>
          فحص سلامة البيانات
        </PlainButton>
        {links.map(({ id, label }) => (
          <SectionButton key={id} to={id}>
            {label}
          </SectionButton>
        ))}
      </div>
    </Group>
  );
}

export function checkText({ ok, err, keys, chunks, bad, usage = 0 }: StoreCheckResult): Told {
  if (err !== undefined) return refused("فحص السلامة غير متاح هنا.");
  if (ok)
    return good(
      `البيانات سليمة: ${keys} ملف و${chunks} جزء اتفحصوا، والمساحة المستخدمة ${(usage / 1_048_576).toFixed(1)} ميجا.`,
    );
  return refused(
    `فيه ${bad.length} جزء تالف أو ناقص: ${bad.slice(0, 3).join("، ")}. اعمل نسخة احتياطية واستعد من النسخة الأخيرة.`,
  );
}
