import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { binned } from "../../books/postings/binned.ts";
import { postPayroll, undoPayrollPosting } from "../../books/postings/payrollPosting.ts";
import { runDriveSync } from "../../books/sync/driveSync.ts";
import { lastSyncAt, syncStatus } from "../../books/sync/syncStatus.ts";
import { useDues, useParties } from "../../books/useBooks.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import { AssistantScreen } from "../../team/assistant/AssistantScreen.tsx";
import { TeamChat } from "../../team/chat/TeamChat.tsx";
import { DailyToolsScreen } from "../../team/dailyTools/DailyToolsScreen.tsx";
import { TasksNotesScreen } from "../../team/notes/TasksNotesScreen.tsx";
import type { PayrollEvents } from "../../team/payroll/PayrollSheet.tsx";
import { WorksheetScreen } from "../../team/sheet/WorksheetScreen.tsx";
import { HrScreen } from "../../team/staff/HrScreen.tsx";
import { useSections } from "../navigation/useSections.ts";
import { changerOf, post } from "../post.ts";
import { useAi } from "../useAi.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Staff = memo(HrScreen);
const DailyTools = memo(DailyToolsScreen);
const TasksNotes = memo(TasksNotesScreen);
const Assistant = memo(AssistantScreen);
const Worksheets = memo(WorksheetScreen);

const changeStaff = changerOf("staff");
const changePayroll = changerOf("payroll");
const payrollEvents: PayrollEvents = {
  onPay: (event) => post(postPayroll, event),
  onUndoPay: (event) => post(undoPayrollPosting, event),
};

const changeChat = changerOf("chat");
const changeNotes = changerOf("notes");
const changeWorkbooks = changerOf("workbooks");

const tasksOrNotes = (init: "mine" | "notes") =>
  function TasksNotesSection() {
    return (
      <TasksNotes
        init={init}
        ai={useAi()}
        setGem={stores.geminiKey.set}
        parties={useParties().all}
        dues={useDues()}
        chqs={useLive(stores.cheques)}
        inv={useLive(stores.items)}
        canOpen={useSections().canOpen}
        notes={useLive(stores.notes)}
        setNotes={changeNotes}
      />
    );
  };

export const teamSections = {
  dtk: function DailyToolsSection() {
    return <DailyTools ai={useAi()} setGem={stores.geminiKey.set} />;
  },
  ai: function AssistantSection() {
    return (
      <Assistant
        parties={useParties().all}
        dues={useDues()}
        inv={useLive(stores.items)}
        ai={useAi()}
        setGem={stores.geminiKey.set}
      />
    );
  },
  chat: function ChatSection() {
    const identity = useLive(stores.chatIdentity);
    const user = useLive(loggedInUser);
    return (
      <TeamChat
        msgs={useLive(stores.chat)}
        setMsgs={changeChat}
        syncOn={useLive(stores.sync).on}
        syncAt={useLive(syncStatus).at}
        syncOkTs={useLive(lastSyncAt)}
        onSync={() => void runDriveSync()}
        me={{
          id: user?.id ?? identity.id,
          n: user?.name ?? (identity.n || "أنا"),
          admin: !user || user.role === "admin",
        }}
        named={user !== null || identity.n !== ""}
        setName={(n) => stores.chatIdentity.set({ ...identity, n })}
      />
    );
  },
  pri: tasksOrNotes("mine"),
  note: tasksOrNotes("notes"),
  sheet: function WorksheetSection() {
    return (
      <Worksheets
        books={useLive(stores.workbooks)}
        onChange={changeWorkbooks}
        gem={useLive(stores.geminiKey)}
        onMsg={showMessage}
      />
    );
  },
  hr: function StaffSection() {
    const bin = useLive(stores.bin);
    const deletedBoxes = useMemo(() => binned(bin, "cash").map(({ b }) => b), [bin]);
    return (
      <Staff
        hr={useLive(stores.staff)}
        setHr={changeStaff}
        pay={useLive(stores.payroll)}
        setPay={changePayroll}
        cash={useLive(stores.cash)}
        deletedBoxes={deletedBoxes}
        onMsg={showMessage}
        {...payrollEvents}
      />
    );
  },
} satisfies SectionScreens;
