/*
 * Joins the users, activity log and deletion log screens to the stores they show. Each section
 * reads its stores through a hook and passes plain values on, and only the users screen is also
 * given a way to write.
 */
import { memo } from "react";

import { stores } from "../../books/books.ts";
import { logActivity } from "../../core/access/activityLog.ts";
import { showMessage } from "../../core/messages.ts";
import { useStore } from "../../core/storage/storedState.ts";
import { ActivityLogScreen } from "../../settings/logs/ActivityLogScreen.tsx";
import { DeletionLogScreen } from "../../settings/logs/DeletionLogScreen.tsx";
import { UsersScreen } from "../../settings/users/UsersScreen.tsx";
import { goToDeletePin } from "../navigation/pageWalker.ts";
import type { SectionScreens } from "./sectionScreens.ts";

/**
 * Memo helps because the handlers passed below are module functions, the same on each render.
 */
const Users = memo(UsersScreen);
const ActivityLog = memo(ActivityLogScreen);
const DeletionLog = memo(DeletionLogScreen);

export const accessSections = {
  usr: function UsersSection() {
    const [users, setUsers] = useStore(stores.users);
    return <Users users={users} setUsers={setUsers} onLog={logActivity} onPin={goToDeletePin} />;
  },
  act: function ActivitySection() {
    const [acts] = useStore(stores.activity);
    // The same store that fills the deletion log.
    const [auds] = useStore(stores.audit);
    return <ActivityLog acts={acts} auds={auds} onMsg={showMessage} />;
  },
  aud: function DeletionsSection() {
    const [recs] = useStore(stores.audit);
    return <DeletionLog recs={recs} />;
  },
} satisfies SectionScreens;
