/*
 * Draws the synchronisation section from props alone: it keeps no state, and what the user presses
 * goes out through the callbacks. `hasDrive` decides first, and without it a note stands in place
 * of all controls. `DriveSync` then goes by `isOn`: either the state, the account and the actions,
 * or `SyncSignIn`, which gets the same props with `isBusy` added. A message in `status` shows in
 * both cases, so a failed sign-in can be told before the synchronisation is on.
 */
import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { Callout } from "../../kit/Callout.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { SyncSignIn, type SyncSignInProps } from "./SyncSignIn.tsx";

export interface SyncScreenProps extends SyncSignInProps {
  /** Only an installed app reaches the Drive. */
  hasDrive: boolean;
  isOn: boolean;
  /**
   * May be empty while the synchronisation is on; the account row then shows a general label.
   */
  email: string;
  /**
   * `msg` shows whenever it isn't empty, whatever `st` says; only "err" turns it into an alert.
   * `at` goes into the sentence as it comes, so it has to be readable text already.
   */
  status: { st: "idle" | "busy" | "ok" | "err"; msg: string; at: string };
  /** The shared file can't be read. */
  isFileDamaged: boolean;
  /** The account holds other books, and the user has to say whether they are his. */
  isAskingToJoin: boolean;
  onSync: () => void;
  onStop: () => void;
  onRewrite: () => void;
  onJoin: () => void;
}

/** The state of the synchronisation, and how it is switched on and off. */
export function SyncScreen(props: SyncScreenProps) {
  return (
    <Section label="المزامنة بين الموبايل والكمبيوتر" heading>
      {props.hasDrive ? (
        <DriveSync {...props} />
      ) : (
        <Callout title="متاحة في التطبيقات المثبتة" tone="note">
          المزامنة شغالة في تطبيق الموبايل وبرنامج الكمبيوتر. الصفحة دي (النسخة على الويب) ما
          بتدعمهاش. استخدم النسخة الاحتياطية والدمج.
        </Callout>
      )}
    </Section>
  );
}

function DriveSync(props: SyncScreenProps) {
  const { isOn, email, status, isFileDamaged, isAskingToJoin } = props;
  // Locks rewriting, syncing and signing in while a run is going on. Stopping stays possible.
  const isBusy = status.st === "busy";
  return (
    <div className="tx-stack">
      {isOn ? (
        <Rows>
          <Row title="الحالة" end={stateText(status)} />
          <Row title="الحساب" small={email ? <bdi data-nolang="1">{email}</bdi> : "حساب جوجل"} />
        </Rows>
      ) : (
        <p>مش متصل. ادخل بيانات الربط (مرة واحدة على كل جهاز) وسجّل الدخول.</p>
      )}
      {status.msg && (
        <Callout
          title={status.msg}
          tone={status.st === "err" ? "bad" : "note"}
          alert={status.st === "err"}
        />
      )}
      {isOn ? (
        <div className="tx-actions">
          {isAskingToJoin && <Button onClick={props.onJoin}>أيوه، دي دفاتري، ادمجهم</Button>}
          {isFileDamaged && (
            <Button disabled={isBusy} onClick={props.onRewrite}>
              اكتب الملف من جديد من بيانات الجهاز ده
            </Button>
          )}
          <Button
            variant={isAskingToJoin || isFileDamaged ? "secondary" : undefined}
            disabled={isBusy}
            onClick={props.onSync}
          >
            زامن الآن
          </Button>
          <Button variant="ghost" onClick={props.onStop}>
            إيقاف المزامنة وتسجيل الخروج
          </Button>
        </div>
      ) : (
        <SyncSignIn {...props} isBusy={isBusy} />
      )}
      <p>
        بيانات الجهازين بتتزامن تلقائيا عن طريق ملف مخفي في حساب Google Drive بتاعك. اللي بتضيفه أو
        بتمسحه في جهاز بيظهر في التاني خلال دقيقة تقريبا، والبرنامج بيدمج التعديلات من الجهازين من غير
        ما يمسح حاجة. لازم الجهازين يكونوا مسجلين بنفس حساب جوجل.
      </p>
      <Callout title="مهم" tone="note">
        النسخة على Drive بتتخزن في مساحة مخفية خاصة بالبرنامج. لو مسحت صلاحية البرنامج من حساب جوجل
        بتتمسح النسخة، لكن بياناتك تفضل على الجهازين. لو عدّلت نفس الصفقة في الجهازين في نفس الوقت،
        بتفضل نسخة الجهاز اللي عدّل آخر واحد.
      </Callout>
    </div>
  );
}

/**
 * "busy" and "err" win over the time of the last run. "idle" and "ok" share the last line: with
 * `at` "10:30" it reads "متزامن 10:30", with an empty `at` just "متصل".
 */
function stateText({ st, at }: SyncScreenProps["status"]): string {
  if (st === "busy") return "بيزامن…";
  if (st === "err") return "في مشكلة";
  return at ? `متزامن ${at}` : "متصل";
}
