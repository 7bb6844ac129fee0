import { useState } from "react";

import type { AiAccess, GeminiKey } from "../../core/ai/geminiRequest.ts";
import { AiNotice } from "./AiNotice.tsx";
import { PlannerTab } from "./PlannerTab.tsx";
import { ToolMessages } from "./ToolMessages.tsx";
import type { ToolProps } from "./toolProps.ts";
import { useAskForText } from "./useAskForText.ts";
import { useDailyTools } from "./useDailyTools.ts";
import { useToday } from "./useToday.ts";

interface DailyToolsScreenProps {
  ai: AiAccess;
  setGem: (key: GeminiKey) => void;
  /** "tk": the planner alone. */
  mode?: "tk";
}

/** The owner's workbench beside the books. */
export function DailyToolsScreen({ ai, setGem }: DailyToolsScreenProps) {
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
  return (
    <>
      <ToolMessages {...{ error, setError, status, setStatus }} />
      <PlannerTab {...tool} />
    </>
  );
}
