/*
 * Shows the state of the updater and hands the two presses, check and apply, back to `useUpdater`,
 * which does the work. `kind` chooses the wording: "win" speaks of switching to a downloaded
 * version, the other of an install that Android confirms. The offer appears once `ver` is filled,
 * and `isBusy` locks both buttons.
 */
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useUpdater } from "./useUpdater.ts";

/** The updater of the installed program; a plain browser has none. */
export function AutoUpdateCard() {
  const { kind, ver, note, isBusy, check, apply } = useUpdater(false);
  // Stands after the hook, since React needs the same hooks to run in each render.
  if (!kind) return null;
  return (
    <Group label="التحديث التلقائي" heading>
      <p>
        {kind === "win"
          ? 'النسخة دي بتفحص لوحدها كل كام ساعة. لو فيه تحديث بينزل في الخلفية وبيتفعّل لما تضغط "حدّث دلوقتي" أو في المرة الجاية اللي تفتح فيها البرنامج. بياناتك مش بتتلمس.'
          : "النسخة دي بتفحص لوحدها. لو فيه تحديث بتضغط تثبيت، وأندرويد هيطلب منك تأكيد. أول مرة هيطلب تسمح لطبريكسو بالتثبيت."}
      </p>
      {ver && (
        <Callout
          tone="good"
          title={`تحديث جاهز ${ver}`}
          actions={
            <PlainButton disabled={isBusy} onClick={apply}>
              {kind === "win" ? "حدّث دلوقتي" : "تثبيت التحديث"}
            </PlainButton>
          }
        />
      )}
      <div className="tx-actions">
        <PlainButton variant="secondary" disabled={isBusy} onClick={check}>
          {isBusy ? "بيفحص..." : "افحص التحديث التلقائي"}
        </PlainButton>
      </div>
      {note && <output>{note}</output>}
    </Group>
  );
}
