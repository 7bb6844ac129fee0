import { type ReactNode, useState } from "react";

import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { type ClockPartProps, styleOptions } from "./ClockPanel.tsx";
import { type ClockSettings, clockTimeZones, useClockSettings } from "./clockSettings.ts";
import { fullTime, offsetParts } from "./clockTexts.ts";
import { useShownTime } from "./useShownTime.ts";

const zones = clockTimeZones.map(([value, label]) => ({
  value,
  label: value === "cairo" ? `${label} · الافتراضي` : label,
}));

/** Everything about the clock of the first screen, and the counter beside it. */
export function DateTimeSettingsCard() {
  const [clock, change] = useClockSettings();
  const { tz, df, nu, h24, sec, hj, show, bot, st, usgOn, wks } = clock;
  return (
    <Group label="التاريخ والوقت والساعة" heading>
      <Preview clock={clock} />
      <SelectField
        label="المنطقة الزمنية"
        value={zones.some(({ value }) => value === tz) ? tz : "cairo"}
        onChange={(value) => change({ tz: value })}
        options={zones}
      />
      <small className="tx-soft">
        «توقيت الجهاز» بيمشي مع الموبايل أو الكمبيوتر لوحده لو سافرت أو اتغير التوقيت الصيفي.
      </small>
      <ChoiceRow
        label="شكل التاريخ"
        value={df === "dmy" || df === "iso" ? df : "long"}
        onChange={(value) => change({ df: value })}
        options={[
          { value: "long", label: "الجمعة 27 نوفمبر 2026" },
          { value: "dmy", label: <bdi>27/11/2026</bdi> },
          { value: "iso", label: <bdi>2026-11-27</bdi> },
        ]}
      />
      <ChoiceRow
        label="شكل الأرقام"
        value={nu === "arab" ? "arab" : "latn"}
        onChange={(value) => change({ nu: value })}
        options={[
          { value: "latn", label: <bdi dir="ltr">1 2 3</bdi> },
          // No phrases: digits
          {
            value: "arab",
            label: (
              <bdi dir="ltr" data-nolang="1">
                {"١ ٢ ٣"}
              </bdi>
            ),
          },
        ]}
      />
      <ChoiceRow
        label="الوقت"
        value={h24 ? "24" : "12"}
        onChange={(value) => change({ h24: value === "24" })}
        options={[
          { value: "12", label: "12 ساعة (ص / م)" },
          { value: "24", label: "24 ساعة" },
        ]}
      />
      <Switch label="إظهار الثواني" checked={sec} onChange={(on) => change({ sec: on })} />
      <Switch label="التاريخ الهجري" checked={hj} onChange={(on) => change({ hj: on })} />
      <Switch
        label="الساعة في الرئيسية"
        hint={show ? "ظاهرة" : "مخفية"}
        checked={show}
        onChange={(on) => change({ show: on })}
      />
      <ChoiceRow
        label="مكان الساعة"
        value={bot ? "bot" : "top"}
        onChange={(value) => change({ bot: value === "bot" })}
        options={[
          { value: "top", label: "فوق" },
          { value: "bot", label: "آخر الصفحة" },
        ]}
      />
      <ChoiceRow
        label="شكل الساعة"
        value={st}
        onChange={(value) => change({ st: value })}
        options={styleOptions}
      />
      <Switch
        label="عداد وقت الشغل"
        hint={usgOn ? "شغال" : "متوقف"}
        checked={usgOn}
        onChange={(on) => change({ usgOn: on })}
      />
      <ChoiceRow
        label="الأسبوع بيبدأ يوم"
        value={String(wks)}
        onChange={(value) => change({ wks: Number(value) })}
        options={[
          { value: "6", label: "السبت" },
          { value: "0", label: "الأحد" },
          { value: "1", label: "الإثنين" },
          { value: "5", label: "الجمعة" },
        ]}
      />
      <SetByHand change={change} />
    </Group>
  );
}

/** The date and time as they will show, with how far they were moved. */
function Preview({ clock }: { clock: ClockSettings }) {
  const shown = useShownTime(clock.off);
  const { sign, hours, minutes } = offsetParts(clock.off);
  const words: ReactNode = (
    <>
      {" · "}
      <span>{sign > 0 ? "متقدمة" : "متأخرة"}</span>
      {hours > 0 && <span>{` ${hours} ساعة`}</span>}
      {minutes > 0 && <span>{` ${minutes} دقيقة`}</span>}
    </>
  );
  return (
    <p className="tx-clock-preview">
      <b>{fullTime(shown, clock)}</b>
      {sign !== 0 && words}
    </p>
  );
}

function SetByHand({ change }: Pick<ClockPartProps, "change">) {
  const [moment, setMoment] = useState("");
  const set = () => {
    const off = new Date(moment).getTime() - Date.now();
    if (Number.isNaN(off)) return;
    change({ off });
    setMoment("");
  };
  return (
    <>
      <TextField
        type="datetime-local"
        label="ضبط الوقت يدوي (لو احتجته)"
        value={moment}
        onChange={setMoment}
      />
      <div className="tx-actions">
        <PlainButton variant="secondary" disabled={!moment} onClick={set}>
          اضبط الساعة على الوقت ده
        </PlainButton>
        <PlainButton variant="ghost" onClick={() => change({ off: 0 })}>
          رجوع للتوقيت التلقائي
        </PlainButton>
      </div>
      <small className="tx-soft">
        الضبط اليدوي بيغيّر الساعة المعروضة في الرئيسية بس. تواريخ الفواتير والحركات بتفضل بتتسجل
        بتاريخ الجهاز الحقيقي عشان الحسابات متتلخبطش. كل ده بيتحفظ على الجهاز وفي النسخة الاحتياطية.
      </small>
    </>
  );
}
