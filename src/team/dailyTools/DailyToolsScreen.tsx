import { Activity, type ReactNode, useState } from "react";

import type { AiAccess, GeminiKey } from "../../core/ai/geminiRequest.ts";
import { useToday } from "../../core/values/useToday.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Tabs } from "../../kit/Tabs.tsx";
import { AiNotice } from "./AiNotice.tsx";
import { dailyToolGroups, dailyToolTabs } from "./dailyToolTabs.tsx";
import { PlannerTab } from "./PlannerTab.tsx";
import { ToolMessages } from "./ToolMessages.tsx";
import type { ToolProps } from "./toolProps.ts";
import { useAskForText } from "./useAskForText.ts";
import { useDailyTools } from "./useDailyTools.ts";

interface DailyToolsScreenProps {
  ai: AiAccess;
  setGem: (key: GeminiKey) => void;
  /** "tk": the planner alone. */
  mode?: "tk";
}

/** The owner's workbench beside the books. */
export function DailyToolsScreen({ ai, setGem, mode }: DailyToolsScreenProps) {
  const [tools, change] = useDailyTools();
  const today = useToday();
  const [error, setError] = useState("");
  const [status, setStatus] = useState("");
  const [busy, ask] = useAskForText(ai.gem, setError);
  const tool: ToolProps = {
    tools,
    change,
    today,
    setError,
    setStatus,
    busy,
    ask,
    canAsk: ai.gem.k !== "" && ai.ok,
    aiNotice: <AiNotice ai={ai} setGem={setGem} />,
  };
  const lines = <ToolMessages {...{ error, setError, status, setStatus }} />;
  if (mode === "tk") {
    return (
      <>
        {lines}
        <PlannerTab {...tool} />
      </>
    );
  }
  return <ToolTabs {...tool} lines={lines} />;
}

/** One tool at a time; what is half typed in the others stays. */
function ToolTabs({ lines, ...tool }: ToolProps & { lines: ReactNode }) {
  const [current, setCurrent] = useState("pw");
  const [opened, setOpened] = useState([current]);
  const group = dailyToolGroups.find(({ tabs }) => tabs.includes(current)) ?? dailyToolGroups[0]!;
  const open = (tab: string) => {
    setCurrent(tab);
    setOpened((before) => [...new Set([...before, tab])]);
    tool.setError("");
    tool.setStatus("");
  };
  return (
    <>
      <Tabs
        label="الأقسام"
        tabs={dailyToolGroups}
        value={group.value}
        onChange={(value) =>
          open(dailyToolGroups.find((other) => other.value === value)?.tabs[0] ?? current)
        }
      />
      {group.tabs.length > 1 && (
        <Chips
          label={group.label}
          value={current}
          onChange={open}
          options={dailyToolTabs.filter(({ value }) => group.tabs.includes(value))}
        />
      )}
      {lines}
      {dailyToolTabs
        .filter(({ value }) => opened.includes(value))
        .map(({ value, Tool }) => (
          <Activity key={value} mode={value === current ? "visible" : "hidden"}>
            <Tool {...tool} />
          </Activity>
        ))}
    </>
  );
}
