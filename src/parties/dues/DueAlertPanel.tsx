import { hostWindow } from "../../core/host/host.ts";
import { Unfold } from "../../kit/Unfold.tsx";
import { AlarmTestButton, type ReminderSettingsProps } from "./ReminderSettings.tsx";

/** Whether the phone rings for dues, and what it says about its alarms. */
export function DueAlertPanel({ onMsg }: Pick<ReminderSettingsProps, "onMsg">) {
  const phone = hostWindow.tabrixAndroid;
  const status = phone?.alarmStatus ? alarmStatus() : "";
  return (
    <Unfold title="حالة التنبيهات وسجلها">
      <p>
        {phone?.setAlarms
          ? "المواعيد القادمة متسجلة في منبه التليفون."
          : "المواعيد المستحقة بتظهر في لوحة المتابعة وإنت فاتح البرنامج."}
      </p>
      {status && (
        <p className="tx-lines-kept" data-nolang="1">
          {status}
        </p>
      )}
      {phone?.alarmStatus && phone.testAlarm && <AlarmTestButton onMsg={onMsg} />}
    </Unfold>
  );
}

/** The app's own words; "" when it answers in another form. */
function alarmStatus(): string {
  try {
    const answer = hostWindow.tabrixAndroid?.alarmStatus?.();
    return typeof answer === "string" && !/^\s*[[{]/.test(answer) ? answer.trim() : "";
  } catch {
    return ""; // an older app
  }
}
