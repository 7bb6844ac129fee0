import { useState } from "react";

import type { AiAccess, GeminiKey } from "../../core/ai/geminiRequest.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import { DailyToolsScreen } from "../dailyTools/DailyToolsScreen.tsx";
import { NotesPanel, type NotesPanelProps } from "./NotesPanel.tsx";

interface TasksNotesScreenProps extends NotesPanelProps {
  /** The tab on which it opens. */
  init: Tab;
  ai: AiAccess;
  setGem: (key: GeminiKey) => void;
}

const tabs = [
  { value: "mine", label: "مهامي ومواعيدي" },
  { value: "notes", label: "ملاحظات" },
] as const;
type Tab = (typeof tabs)[number]["value"];

/** What the owner must not forget: his tasks and appointments, and his notes. */
export function TasksNotesScreen({ init, ai, setGem, ...notes }: TasksNotesScreenProps) {
  const [tab, setTab] = useState(init);
  return (
    <>
      <Tabs<Tab> label="المهام والملاحظات" tabs={tabs} value={tab} onChange={setTab} />
      {tab === "mine" && <DailyToolsScreen ai={ai} setGem={setGem} mode="tk" />}
      {tab === "notes" && <NotesPanel {...notes} />}
    </>
  );
}
