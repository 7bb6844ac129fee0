import { useState } from "react";

import { hashPassword } from "../../core/access/secrets.ts";
import { Button } from "../../core/forms/Button.tsx";
import { LabeledInput } from "../../core/forms/LabeledInput.tsx";
import { Section } from "../../core/forms/Section.tsx";
import type { UserRecord } from "../../core/records/access.ts";
import { toggled } from "../../core/values/toggled.ts";
import { RightSwitches } from "./RightSwitches.tsx";

interface UserDetailsProps {
  user: UserRecord;
  /** Without a lock nobody is let in: he would be the only one with a password. */
  isLocked: boolean;
  canDelete: boolean;
  /** The label says in the activity log what was changed. */
  onUpdate: (change: (user: UserRecord) => UserRecord, label: string) => void;
  onDelete: () => void;
}

export function UserDetails(props: UserDetailsProps) {
  const { user, isLocked, canDelete, onUpdate, onDelete } = props;
  const [password, setPassword] = useState("");
  const [isAsking, setAsking] = useState(false);
  const isStaff = user.role === "staff";

  const changePassword = () => {
    const secret = hashPassword(password);
    onUpdate((newest) => ({ ...newest, ...secret }), "تغيير باسورد");
    setPassword("");
  };
  const toggleRight = (right: string) =>
    onUpdate((newest) => ({ ...newest, perms: toggled(newest.perms, right) }), "تعديل صلاحيات");
  const toggleStopped = () =>
    onUpdate((newest) => ({ ...newest, off: !user.off }), user.off ? "إعادة تفعيل" : "إيقاف");

  const title = (
    <>
      بيانات: <span data-nolang="1">{user.name}</span>
    </>
  );
  return (
    <Section label={title} heading>
      {isStaff ? (
        <>
          <RightSwitches rights={user.perms} onToggle={toggleRight} />
          <p>
            ممنوع على الموظف دايما: الإعدادات، المستخدمين، سجل النشاط، النسخة الاحتياطية، المزامنة،
            والاستيراد.
          </p>
        </>
      ) : (
        <p>المدير عنده كل الصلاحيات.</p>
      )}
      <LabeledInput
        label="باسورد جديد (اتركه فاضي لو مش هتغيره)"
        type="password"
        auto="new-password"
        value={password}
        onChange={setPassword}
      />
      <Button variant="secondary" disabled={password.length < 4} onClick={changePassword}>
        تغيير الباسورد
      </Button>
      {(isStaff || user.off) && isLocked && (
        <Button variant="ghost" onClick={toggleStopped}>
          {user.off ? "إعادة تفعيل الحساب" : "إيقاف الحساب (من غير مسح)"}
        </Button>
      )}
      {isAsking && (
        <>
          <p>متأكد؟ سجله في النشاط هيفضل موجود.</p>
          <div className="tx-actions">
            <Button variant="danger" onClick={onDelete}>
              أيوه احذف
            </Button>
            <Button variant="ghost" onClick={() => setAsking(false)}>
              لا
            </Button>
          </div>
        </>
      )}
      {canDelete && !isAsking && (
        <Button variant="ghost" onClick={() => setAsking(true)}>
          حذف المستخدم
        </Button>
      )}
    </Section>
  );
}
