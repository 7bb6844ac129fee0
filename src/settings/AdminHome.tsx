import { useContext } from "react";

import { NavIcon } from "../core/icons/NavIcon.tsx";
import { SectionWay } from "../core/navigation/SectionWay.ts";
import { sessionStore } from "../core/storage/localStore.ts";
import { Group } from "../kit/Group.tsx";
import { PlainButton } from "../kit/PlainButton.tsx";
import { Row } from "../kit/Row.tsx";
import { type AdminFigures, adminTiles } from "./adminTiles.ts";
import { daysSinceFileBackup } from "./backup/daysSinceFileBackup.ts";
import { newerRelease } from "./updates/releaseCheck.ts";

const toneColours = { warn: "o", ok: "g" } as const;

/** Everything an owner looks after, with what wants a look. */
export function AdminHome(figures: Omit<AdminFigures, "backupDays" | "newRelease">) {
  const tiles = adminTiles({
    ...figures,
    backupDays: daysSinceFileBackup(),
    newRelease: newerRelease()?.ver ?? "",
  });
  const wayTo = useContext(SectionWay);
  const openBackup = wayTo("backup");
  const saveBackup = () => {
    // The backup screen starts a file at once when it finds this.
    sessionStore.set("tx.bk.go", "1");
    openBackup?.();
  };
  return (
    <Group label="الإدارة" heading>
      <p>كل اللي بتحتاجه كمدير في مكان واحد. اضغط على أي مربع.</p>
      {openBackup && (
        <PlainButton wide className="is-two" onClick={saveBackup}>
          <b>اعمل نسخة احتياطية دلوقتي</b>
          <small>ضغطة واحدة وبيطلعلك ملف النسخة تحفظه أو تبعته</small>
        </PlainButton>
      )}
      <ul className="tx-rows is-grid">
        {tiles
          .filter(({ id }) => wayTo(id))
          .map(({ id, title, line, tone }) => (
            <Row
              key={id}
              icon={<NavIcon n={id} />}
              tone={tone && toneColours[tone]}
              title={title}
              small={line}
              onClick={wayTo(id)}
            />
          ))}
      </ul>
    </Group>
  );
}
