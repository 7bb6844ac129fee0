import { hostWindow } from "../../core/host/host.ts";
import { isEnglishUi } from "../../core/language/language.ts";
import { good, type Tell } from "../../core/messages.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Unfold } from "../../kit/Unfold.tsx";

export interface ReminderSettingsProps {
  /** Hours between two WhatsApp reminders of one due. */
  every: number;
  setEvery: (hours: number) => void;
  /** When the phone rings for a due without a time of its own. */
  hour: number;
  setHour: (hour: number) => void;
  /** Shows a text, which goes by itself. */
  onMsg: Tell;
}

const [morning, afternoon] = isEnglishUi ? ["AM", "PM"] : ["ص", "م"];
const gaps = [
  { value: "3", label: "3 ساعات" },
  { value: "6", label: "6 ساعات" },
  { value: "12", label: "12 ساعة" },
  // Beside a number the same word is "days".
  { value: "24", label: isEnglishUi ? "1 day" : "يوم" },
];
const hours = [8, 9, 10, 12, 15, 18].map((hour) => ({
  value: String(hour),
  label: `${hour > 12 ? hour - 12 : hour} ${hour < 12 ? morning : afternoon}`,
}));

/** When the program and the phone remind the user. */
export function ReminderSettings(props: ReminderSettingsProps) {
  const { every, setEvery, hour, setHour, onMsg } = props;
  return (
    <Unfold title="إعدادات التذكير">
      <div className="tx-stack tx-due-settings">
        <ChoiceRow
          label="تنبيه تذكير واتساب كل"
          value={String(every)}
          onChange={(value) => setEvery(Number(value))}
          options={gaps}
        />
        <ChoiceRow
          label="ساعة منبه الموعد على التليفون"
          value={String(hour)}
          onChange={(value) => setHour(Number(value))}
          options={hours}
        />
        <AlarmTest onMsg={onMsg} />
        <p>التطبيق بينبهك لما يعدي الوقت ده من آخر تذكير، والإرسال بيتم بضغطة منك في واتساب.</p>
      </div>
    </Unfold>
  );
}

/** The panel of the alarms has the test where the phone also tells their state. */
function AlarmTest({ onMsg }: Pick<ReminderSettingsProps, "onMsg">) {
  const { testAlarm, alarmStatus } = hostWindow.tabrixAndroid ?? {};
  if (!testAlarm) return <p>منبه التليفون متاح في تطبيق الأندرويد فقط.</p>;
  return alarmStatus ? null : <AlarmTestButton onMsg={onMsg} />;
}

export function AlarmTestButton({ onMsg }: Pick<ReminderSettingsProps, "onMsg">) {
  const test = () => {
    hostWindow.tabrixAndroid?.testAlarm?.();
    onMsg(good("هيظهر إشعار تجربة بعد ثواني. اقفل البرنامج وانتظر.", 4000));
  };
  return (
    <>
      <PlainButton variant="secondary" onClick={test}>
        تجربة المنبه (بعد 8 ثواني)
      </PlainButton>
      <p>
        منبه التليفون بيرن في ساعة الموعد حتى والبرنامج مقفول. لازم الإشعارات تكون مسموحة للبرنامج.
      </p>
    </>
  );
}
