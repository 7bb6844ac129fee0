import { useEffect, useRef, useState } from "react";

import { currentUser } from "../../core/access/currentUser.ts";
import { hasLock } from "../../core/access/users.ts";
import { NewBar } from "../../core/forms/NewBar.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { UserRecord } from "../../core/records/access.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { GoogleRecoveryCard, type UsersScreenProps } from "./GoogleRecoveryCard.tsx";
import { NewUserForm } from "./NewUserForm.tsx";
import { PinAdvice } from "./PinAdvice.tsx";
import { TurnLockOn } from "./TurnLockOn.tsx";
import { UserDetails } from "./UserDetails.tsx";
import { canDeleteUser } from "./userRules.ts";

export function UsersScreen({ users, setUsers, onLog, onPin }: UsersScreenProps) {
  const [selectedId, setSelectedId] = useState("");
  const [isAdding, setAdding] = useState(false);
  const [done, setDone] = useState("");
  const selected = users.find(({ id }) => id === selectedId);
  // An employee without an admin would lock the owner out of his own books.
  const isLocked = hasLock(users);
  useBackClose(selected !== undefined, () => setSelectedId(""));
  useBackClose(isAdding, () => setAdding(false));

  const details = useRef<HTMLElement>(null);
  useEffect(() => {
    // On a phone the details open below the list, out of sight.
    const isBelow = matchMedia("(max-width: 999.98px)").matches;
    if (isBelow && (selectedId || isAdding)) details.current?.scrollIntoView();
  }, [selectedId, isAdding]);

  const open = (id: string, isNew = false) => {
    setSelectedId(id);
    setAdding(isNew);
    setDone("");
  };
  const add = (user: UserRecord) => {
    setUsers((newest) => [...newest, user]);
    onLog(`إضافة موظف: ${user.name}`);
    open(user.id);
    setDone(`تمت إضافة ${user.name}`);
  };
  const update = (user: UserRecord, change: (user: UserRecord) => UserRecord, label: string) => {
    setUsers((newest) => newest.map((other) => (other.id === user.id ? change(other) : other)));
    onLog(`${label}: ${user.name}`);
    setDone("تم الحفظ");
  };
  const remove = (user: UserRecord) => {
    setUsers((newest) => newest.filter(({ id }) => id !== user.id));
    onLog(`حذف مستخدم: ${user.name}`);
    open("");
  };

  return (
    <div className="tx-cols">
      <div className="tx-stack">
        <GoogleRecoveryCard users={users} setUsers={setUsers} onLog={onLog} />
        <Section label="المستخدمين والصلاحيات" heading>
          <p>
            دوس على موظف تعدل صلاحياته أو توقفه. وعند إضافة موظف جديد اختار نوع الوظيفة (كاشير،
            محاسب...) والصلاحيات الجاهزة بتتحدد لوحدها.
          </p>
          {users.length > 0 && (
            <Rows>
              {users.map((user) => (
                <Row
                  key={user.id}
                  title={<span data-nolang="1">{user.name}</span>}
                  small={<bdi data-nolang="1">{user.u}</bdi>}
                  end={<UserTags user={user} />}
                  selected={user.id === selectedId}
                  onClick={() => open(user.id)}
                />
              ))}
            </Rows>
          )}
          {!isLocked && <TurnLockOn />}
        </Section>
      </div>
      <aside className="tx-stack" ref={details}>
        {isLocked && !isAdding && <NewBar label="+ إضافة موظف" onNew={() => open("", true)} />}
        {done && <Callout tone="good" alert title={done} />}
        {(isAdding || done) && <PinAdvice onPin={onPin} />}
        {isAdding && <NewUserForm users={users} onAdd={add} onCancel={() => setAdding(false)} />}
        {selected && !isAdding && (
          <UserDetails
            key={selected.id}
            user={selected}
            isLocked={isLocked}
            canDelete={canDeleteUser(users, selected, currentUser()?.id)}
            onUpdate={(change, label) => update(selected, change, label)}
            onDelete={() => remove(selected)}
          />
        )}
        <p className="tx-soft">
          المستخدمين والصلاحيات بتتنسخ مع النسخة الاحتياطية والمزامنة، فنفس الموظفين بيشتغلوا على أي
          جهاز. بعد ما تضيف موظف، اعمل مزامنة أو انسخ النسخة الاحتياطية للجهاز التاني.
        </p>
      </aside>
    </div>
  );
}

const UserTags = ({ user: { role, off } }: { user: UserRecord }) => (
  <>
    <Tag tone={role === "admin" ? "info" : undefined}>{role === "admin" ? "مدير" : "موظف"}</Tag>
    {off && <Tag tone="out">موقوف</Tag>}
  </>
);
