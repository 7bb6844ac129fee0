import { useState } from "react";

import { lockedText } from "../../core/access/attemptLimit.ts";
import { googleClientConfig, signInForRecovery } from "../../core/access/googleClient.ts";
import { Button } from "../../core/forms/Button.tsx";
import { LabeledInput } from "../../core/forms/LabeledInput.tsx";
import { callDriveBridge, driveErrorText, hasDriveBridge } from "../../core/host/driveBridge.ts";
import type { UserRecord } from "../../core/records/access.ts";
import { Callout } from "../../kit/Callout.tsx";
import { EntryError, EntryForm } from "./EntryForm.tsx";
import {
  findByGoogle,
  findByRecoveryCode,
  type NewAccess,
  passwordFault,
  renewAccess,
} from "./entryRules.ts";
import { useLockSeconds, wrongAttempt } from "./loginAttempts.ts";

interface ForgotFormProps {
  users: readonly UserRecord[];
  onRenewed: (access: NewAccess) => void;
  onNoCode: () => void;
  onBack: () => void;
}

const differentText = "الباسورد مش متطابق في المرتين.";
const codeErrors = {
  short: "الباسورد الجديد لازم يكون 4 على الأقل.",
  different: differentText,
  "": "",
};
const googleErrors = {
  short: "اكتب الباسورد الجديد الأول (4 على الأقل).",
  different: differentText,
  "": "",
};

export function ForgotForm({ users, onRenewed, onNoCode, onBack }: ForgotFormProps) {
  const [code, setCode] = useState("");
  const [password, setPassword] = useState("");
  const [repeat, setRepeat] = useState("");
  const [error, setError] = useState("");
  const [isWaiting, setWaiting] = useState(false);
  const isLocked = useLockSeconds() > 0;
  const isBlocked = isLocked || isWaiting || !password || !repeat;
  const hasGoogle = hasDriveBridge() && users.some(({ role, g }) => role === "admin" && g);

  const renew = (admin: UserRecord) => onRenewed(renewAccess(admin, password));

  const recoverWithCode = () => {
    const admin = findByRecoveryCode(users, code);
    if (!admin) return setError(wrongAttempt("كود الاسترجاع غلط."));
    const fault = passwordFault(password, repeat);
    setError(codeErrors[fault]);
    if (!fault) renew(admin);
  };

  const recoverWithGoogle = async () => {
    const fault = passwordFault(password, repeat);
    if (fault) return setError(googleErrors[fault]);
    const client = googleClientConfig();
    if (!client.cid) return setError("بيانات جوجل مش متاحة على الجهاز ده.");
    setError("");
    setWaiting(true);
    const { ok, signed, email, err = "x" } = await signInForRecovery(client);
    const admin = ok && signed && email ? findByGoogle(users, email) : undefined;
    if (admin) return renew(admin);
    const isStranger = ok && signed && email;
    if (isStranger) await callDriveBridge("signout");
    setWaiting(false);
    setError(isStranger ? wrongAttempt("حساب جوجل ده مش المربوط بالمدير.") : driveErrorText(err));
  };

  return (
    <EntryForm title="نسيت الباسورد" onSubmit={recoverWithCode}>
      <p>
        لو أنت المدير: اكتب كود الاسترجاع اللي اتعرض وقت التفعيل واختار باسورد جديد. لو موظف: اطلب من
        المدير يغيّر الباسورد من شاشة المستخدمين.
      </p>
      <LabeledInput
        label="كود الاسترجاع (للمدير) أو اتركه فاضي واستخدم جوجل"
        value={code}
        onChange={setCode}
      />
      <LabeledInput
        label="الباسورد الجديد"
        type="password"
        auto="new-password"
        value={password}
        onChange={setPassword}
      />
      <LabeledInput
        label="أعد كتابة الباسورد الجديد"
        type="password"
        auto="new-password"
        value={repeat}
        onChange={setRepeat}
      />
      {isWaiting && <Callout tone="note" title="اتفتحت صفحة جوجل. سجّل الدخول وارجع هنا." />}
      <EntryError text={isLocked ? lockedText : error === lockedText ? "" : error} />
      <Button type="submit" wide disabled={isBlocked || !code}>
        تغيير الباسورد بالكود
      </Button>
      {hasGoogle && (
        <Button
          variant="secondary"
          wide
          disabled={isBlocked}
          onClick={() => void recoverWithGoogle()}
        >
          استرجاع بحساب جوجل (اكتب الباسورد الجديد فوق)
        </Button>
      )}
      <Button variant="ghost" wide onClick={onNoCode}>
        المدير مش معاه الكود
      </Button>
      <Button variant="ghost" wide onClick={onBack}>
        رجوع
      </Button>
    </EntryForm>
  );
}
