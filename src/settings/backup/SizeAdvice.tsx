import { useEffect, useState } from "react";

import type { BackupCounts } from "../../core/records/backup.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { useNearScreen } from "../../kit/useNearScreen.ts";
import { backupSizeText, sizeLevel } from "./dataCheck.ts";

interface SizeAdviceProps {
  counts: BackupCounts;
  /** Characters of the backup text. */
  measure: () => Promise<number>;
}

const advice = [
  "سريع: الحجم ده مريح للموبايل.",
  "قرّب من الحد المريح: ممكن تحس ببطء في الفتح والبحث. اعمل نسخة ملف وخلي بالك من الحجم.",
  "كبير على الموبايل: ممكن البرنامج يبطأ أو يقفل لو الجهاز ضعيف. اعمل نسخة ملف دلوقتي وكلّمنا قبل ما تكمل.",
];

export function SizeAdvice({ counts: { acc, mov }, measure }: SizeAdviceProps) {
  const [size, setSize] = useState("…");
  const [isSeen, element] = useNearScreen<HTMLDivElement>(false);
  useEffect(() => {
    if (!isSeen) return undefined;
    let isOpen = true;
    void measure().then((length) => isOpen && setSize(backupSizeText(length)));
    return () => {
      isOpen = false;
    };
  }, [isSeen, measure]);
  const level = sizeLevel(mov);
  const count = (value: number) => <bdi>{formatCount(value)}</bdi>;
  return (
    <div ref={element} className="tx-stack">
      <Callout tone={level === 0 ? "good" : "warn"} title={advice[level]} />
      <Rows>
        <Row title="الحسابات" end={count(acc)} />
        <Row title="الحركات" end={count(mov)} />
        <Row title="حجم النسخة الاحتياطية" end={<bdi>{size}</bdi>} />
        <Row
          title="الذاكرة المتوقعة (تقدير)"
          end={<bdi>{`~${Math.round(25 + mov / 1000)} MB`}</bdi>}
        />
      </Rows>
    </div>
  );
}
