import type { ReactNode } from "react";

import type { DailyTools } from "../../core/records/dailyTools.ts";
import type { AskForText } from "./useAskForText.ts";
import type { ChangeTools } from "./useDailyTools.ts";

/** What the screen hands to each of its tools. */
export interface ToolProps {
  tools: DailyTools;
  change: ChangeTools;
  /** 2026-03-05 */
  today: string;
  /** What is missing or went wrong, and what went well; "" takes it away. */
  setError: (text: string) => void;
  setStatus: (text: string) => void;
  /** The tag of the question that is on its way to the AI, or "". */
  busy: string;
  ask: AskForText;
  /** The AI has a key and the user's consent. */
  canAsk: boolean;
  /** Says what the AI still needs. */
  aiNotice: ReactNode;
}
