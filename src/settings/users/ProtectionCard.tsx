import { currentUserName } from "../../core/access/currentUser.ts";
import { hasLock } from "../../core/access/users.ts";
import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { UserRecord } from "../../core/records/access.ts";
import { TurnLockOn } from "./TurnLockOn.tsx";

interface ProtectionCardProps {
  users: readonly UserRecord[];
  onLogout: () => void;
}

export const ProtectionCard = ({ users, onLogout }: ProtectionCardProps) => (
  <Section label="حماية البرنامج والمستخدمين" heading>
    {!hasLock(users) ? (
      <TurnLockOn />
    ) : (
      <>
        <p>
          الحالة: <b>القفل شغال</b>
          {` · ${users.length} مستخدم · داخل دلوقتي: `}
          <b data-nolang="1">{currentUserName() || "-"}</b>
        </p>
        <div className="tx-actions">
          <SectionButton to="usr" />
          <SectionButton to="act" />
          <Button variant="ghost" onClick={onLogout}>
            تسجيل خروج
          </Button>
        </div>
      </>
    )}
  </Section>
);
