import { Chips } from "../../kit/Chips.tsx";
import { Figures } from "../../kit/Figures.tsx";
import { type ClockSettings, clockStyles } from "./clockSettings.ts";
import { zoneName } from "./clockTexts.ts";
import { useWorkTime } from "./useWorkTime.ts";

export interface ClockPartProps {
  clock: ClockSettings;
  /** Keeps the fields at once. */
  change: (fields: Partial<ClockSettings>) => void;
}

export const styleOptions = clockStyles.map(([value, label]) => ({ value, label }));

/** What one changes at the clock itself; the settings hold the rest. */
export function ClockPanel({ clock, change }: ClockPartProps) {
  const { bot, st, tz, wks } = clock;
  const worked = useWorkTime(wks);
  const place = (value: string) => (value === "hide" ? { show: false } : { bot: value === "bot" });
  return (
    <section className="tx-group tx-clock-panel">
      <h3>الظهور والمكان</h3>
      <Chips
        label="الظهور والمكان"
        value={bot ? "bot" : "top"}
        onChange={(value) => change(place(value))}
        options={[
          { value: "hide", label: "إخفاء الساعة" },
          { value: "top", label: "فوق" },
          { value: "bot", label: "آخر الصفحة" },
        ]}
      />
      <h3>شكل الساعة</h3>
      <Chips
        label="شكل الساعة"
        value={st}
        onChange={(value) => change({ st: value })}
        options={styleOptions}
      />
      <h3>التوقيت (بيضبط نفسه أوتوماتيك)</h3>
      <Chips
        label="التوقيت (بيضبط نفسه أوتوماتيك)"
        value={tz === "dev" ? "dev" : "zone"}
        onChange={(value) => {
          if (value === "dev") change({ tz: "dev" });
          else if (tz === "dev") change({ tz: "cairo" });
        }}
        options={[
          {
            value: "zone",
            label: tz === "dev" || tz === "cairo" ? "توقيت القاهرة" : zoneName(clock),
          },
          { value: "dev", label: "توقيت الجهاز" },
        ]}
      />
      <h3>الخيارات</h3>
      <fieldset className="tx-chips" aria-label="الخيارات">
        {toggles.map(([field, label]) => (
          <button
            key={field}
            type="button"
            className="tx-chip"
            aria-pressed={clock[field]}
            onClick={() => change({ [field]: !clock[field] })}
          >
            {label}
          </button>
        ))}
      </fieldset>
      <h3>وقت الشغل على البرنامج</h3>
      <Figures
        columns={4}
        items={[
          { label: "النهارده", value: <bdi>{worked.day}</bdi> },
          { label: "الأسبوع", value: <bdi>{worked.wk}</bdi> },
          { label: "الشهر", value: <bdi>{worked.mo}</bdi> },
          { label: "الإجمالي", value: <bdi>{worked.all}</bdi> },
        ]}
      />
      <small className="tx-soft">
        بيتحسب الوقت اللي البرنامج مفتوح فيه وانت شغال عليه بس (مش وهو في الخلفية ولا لو سبته أكتر من
        دقيقة بدون لمس). محفوظ على الجهاز وداخل النسخة الاحتياطية. الأسبوع بيبدأ السبت.
      </small>
    </section>
  );
}

const toggles = [
  ["sec", "الثواني"],
  ["h24", "نظام 24 ساعة"],
  ["hj", "التاريخ الهجري"],
] as const;
