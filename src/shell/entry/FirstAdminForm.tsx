import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { LabeledInput } from "../../core/forms/LabeledInput.tsx";
import { EntryError, EntryForm } from "./EntryForm.tsx";
import { firstAdmin, type NewAccess, passwordFault } from "./entryRules.ts";

interface FirstAdminFormProps {
  onCreated: (access: NewAccess) => void;
  onSkip: () => void;
}

const errors = {
  name: "اليوزر لازم يكون 3 حروف على الأقل.",
  short: "الباسورد لازم يكون 4 حروف أو أرقام على الأقل.",
  different: "الباسورد مش متطابق في المرتين.",
  "": "",
};

export function FirstAdminForm({ onCreated, onSkip }: FirstAdminFormProps) {
  const [name, setName] = useState("");
  const [userName, setUserName] = useState("");
  const [password, setPassword] = useState("");
  const [repeat, setRepeat] = useState("");
  const [error, setError] = useState("");

  const create = () => {
    const fault = userName.trim().length < 3 ? "name" : passwordFault(password, repeat);
    setError(errors[fault]);
    if (!fault) onCreated(firstAdmin(name, userName, password));
  };

  return (
    <EntryForm title="أهلاً بيك. اعمل حساب المدير لحماية بياناتك" onSubmit={create}>
      <p>
        أنت المدير وليك كل الصلاحيات. بعد كده تضيف موظفينك من (المزيد ثم المستخدمين) وتحدد لكل واحد
        يشوف إيه ويعمل إيه. وكل عملية بتتسجل باسم اللي عملها.
      </p>
      <div className="tx-fields is-pair">
        <LabeledInput label="اسمك (يظهر في السجل)" value={name} onChange={setName} />
        <LabeledInput label="اليوزر" auto="username" value={userName} onChange={setUserName} />
        <LabeledInput
          label="الباسورد"
          type="password"
          auto="new-password"
          value={password}
          onChange={setPassword}
        />
        <LabeledInput
          label="أعد كتابة الباسورد"
          type="password"
          auto="new-password"
          value={repeat}
          onChange={setRepeat}
        />
      </div>
      <EntryError text={error} />
      <Button type="submit" wide disabled={!userName || !password || !repeat}>
        تفعيل القفل
      </Button>
      <p className="tx-soft">الزر ده بينشئ حساب المدير، والبرنامج بعدها بيفتح بالباسورد.</p>
      <Button variant="ghost" wide onClick={onSkip}>
        تخطي دلوقتي (تقدر تفعله بعدين من الإعدادات)
      </Button>
    </EntryForm>
  );
}
