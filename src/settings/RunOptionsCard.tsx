import { useState } from "react";

import { ChoiceRow } from "../kit/ChoiceRow.tsx";
import { Group } from "../kit/Group.tsx";
import { type RunOptions, saveRunOption, storedRunOptions } from "./runOptions.ts";

interface Row {
  name: keyof RunOptions;
  label: string;
  choices: [value: number, label: string][];
  note?: string;
}

const rows: readonly Row[] = [
  {
    name: "binDays",
    label: "مدة بقاء المحذوفات في السلة",
    choices: [
      [90, "90 يوم"],
      [180, "6 شهور"],
      [365, "سنة"],
      [3650, "10 سنين"],
    ],
    note: "المدة بتزيد بس، ومفيش اختيار أقل من 90 يوم عشان بياناتك متتمسحش بسرعة.",
  },
  {
    name: "syncSec",
    label: "سرعة المزامنة مع الأجهزة التانية",
    choices: [
      [5, "كل 5 ثواني (أسرع)"],
      [10, "كل 10 ثواني"],
      [15, "كل 15 ثانية"],
      [30, "كل 30 ثانية"],
      [60, "كل دقيقة"],
      [300, "كل 5 دقايق"],
    ],
    note: "أبطأ يعني استهلاك نت وبطارية أقل. بتشتغل بعد ما تفتح البرنامج تاني.",
  },
  {
    name: "rateMin",
    label: "تحديث أسعار العملات والمعادن",
    choices: [
      [5, "كل 5 دقايق"],
      [10, "كل 10 دقايق"],
      [30, "كل نص ساعة"],
      [60, "كل ساعة"],
    ],
    note: "بتشتغل بعد ما تفتح البرنامج تاني.",
  },
  {
    name: "idleSec",
    label: "عداد وقت الشغل يوقف بعد",
    choices: [
      [30, "30 ثانية بدون لمس"],
      [60, "دقيقة"],
      [120, "دقيقتين"],
      [300, "5 دقايق"],
    ],
  },
];

/** The timings that are the user's to choose; every choice is kept at once. */
export function RunOptionsCard() {
  const [options, setOptions] = useState(storedRunOptions);
  return (
    <Group label="خيارات التشغيل" heading>
      {rows.map(({ name, label, choices, note }) => (
        <div key={name}>
          <ChoiceRow
            label={label}
            value={String(options[name])}
            onChange={(value) => setOptions(saveRunOption(name, Number(value)))}
            options={choices.map(([value, text]) => ({ value: String(value), label: text }))}
          />
          {note && <small className="tx-soft">{note}</small>}
        </div>
      ))}
      <p>كل الخيارات دي بتتحفظ على الجهاز وداخل النسخة الاحتياطية.</p>
    </Group>
  );
}
