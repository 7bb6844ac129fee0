import { useState } from "react";

import { lockedText } from "../../core/access/attemptLimit.ts";
import { Button } from "../../core/forms/Button.tsx";
import { LabeledInput } from "../../core/forms/LabeledInput.tsx";
import type { UserRecord } from "../../core/records/access.ts";
import { EntryError, EntryForm } from "./EntryForm.tsx";
import { findLogin } from "./entryRules.ts";
import { loginAttempts, useLockSeconds, wrongAttempt } from "./loginAttempts.ts";

interface LoginFormProps {
  users: readonly UserRecord[];
  userName: string;
  onUserName: (userName: string) => void;
  onLogin: (user: UserRecord) => void;
  onForgot: () => void;
}

export function LoginForm({ users, userName, onUserName, onLogin, onForgot }: LoginFormProps) {
  const [password, setPassword] = useState("");
  const [error, setError] = useState("");
  const lockSeconds = useLockSeconds();

  const logIn = () => {
    if (loginAttempts.secondsLeft() > 0) return;
    const user = findLogin(users, userName, password);
    if (!user) return setError(wrongAttempt("اليوزر أو الباسورد غلط، أو الحساب متوقف."));
    loginAttempts.clear();
    onLogin(user);
  };

  return (
    <EntryForm title="تسجيل الدخول" onSubmit={logIn}>
      <LabeledInput label="اليوزر" auto="username" value={userName} onChange={onUserName} />
      <LabeledInput
        label="الباسورد"
        type="password"
        auto="current-password"
        value={password}
        onChange={setPassword}
      />
      <EntryError
        text={lockSeconds ? `${lockedText} (${lockSeconds})` : error === lockedText ? "" : error}
      />
      <Button type="submit" wide disabled={lockSeconds > 0 || !userName || !password}>
        دخول
      </Button>
      <Button variant="ghost" wide onClick={onForgot}>
        نسيت الباسورد؟
      </Button>
    </EntryForm>
  );
}
