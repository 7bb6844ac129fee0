import { formatMoney } from "../../core/values/numbers.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import type { AgeingBuckets } from "../debtAges.ts";

const ages: readonly { key: keyof AgeingBuckets; label: string; part: string }[] = [
  { key: "b0", label: "0 إلى 30 يوم", part: "tx-p1" },
  { key: "b1", label: "31 إلى 60 يوم", part: "tx-p2" },
  { key: "b2", label: "أكتر من 60 يوم", part: "tx-p3" },
  { key: "und", label: "بدون تاريخ", part: "tx-p4" },
];

export function DebtAges({ ageing, unit }: { ageing: AgeingBuckets; unit: string }) {
  const shown = ages.filter(({ key }) => key !== "und" || ageing.und > 0);
  return (
    <Group label="أعمار الدين (حتى اليوم)" heading>
      <div className="tx-split" aria-hidden="true">
        {shown
          .filter(({ key }) => ageing[key] > 0)
          .map(({ key, part }) => (
            <i key={key} className={part} style={{ flexGrow: ageing[key] }} />
          ))}
      </div>
      <Figures
        columns={shown.length}
        items={shown.map(({ key, label }) => ({
          label,
          value: formatMoney(ageing[key]),
          unit,
          wait: key === "b1" && ageing.b1 > 0,
          bad: key === "b2" && ageing.b2 > 0,
        }))}
      />
      <small className="tx-soft">
        الدفعات بتتخصم من أقدم مديونية الأول. الأعمار محسوبة من تاريخ كل حركة على كل الحساب، مش الفترة
        المختارة بس.
      </small>
    </Group>
  );
}
