import { useContext, useState } from "react";

import { SectionWay } from "../../core/navigation/SectionWay.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import { DailyToolsScreen } from "../dailyTools/DailyToolsScreen.tsx";
import { TaskSuggestions, type TaskSuggestionsProps } from "../tasks/TaskSuggestions.tsx";
import { NotesPanel, type NotesPanelProps } from "./NotesPanel.tsx";

interface TasksNotesScreenProps extends NotesPanelProps, TaskSuggestionsProps {
  /** The tab on which it opens. */
  init: Tab;
}

const tabs = [
  { value: "mine", label: "مهامي ومواعيدي" },
  { value: "sug", label: "اقتراحات من حساباتك" },
  { value: "notes", label: "ملاحظات" },
] as const;
type Tab = (typeof tabs)[number]["value"];
/** A section of its own that belongs with them. */
const assignments = { value: "asg", label: "التكليفات" } as const;

/** What the owner must not forget: his tasks and appointments, what the books suggest, and his notes. */
export function TasksNotesScreen(props: TasksNotesScreenProps) {
  const { init, ai, setGem } = props;
  const openAssignments = useContext(SectionWay)("asg");
  const [tab, setTab] = useState(init);
  return (
    <>
      <Tabs<Tab | "asg">
        label="المهام والملاحظات"
        tabs={openAssignments ? [...tabs, assignments] : tabs}
        value={tab}
        onChange={(chosen) => (chosen === "asg" ? openAssignments?.() : setTab(chosen))}
      />
      {tab === "mine" && <DailyToolsScreen ai={ai} setGem={setGem} mode="tk" />}
      {tab === "sug" && <TaskSuggestions {...props} />}
      {tab === "notes" && <NotesPanel {...props} />}
    </>
  );
}
