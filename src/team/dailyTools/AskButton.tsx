import { PlainButton } from "../../kit/PlainButton.tsx";
import type { ToolProps } from "./toolProps.ts";

interface AskButtonProps extends Pick<ToolProps, "busy"> {
  /** Of its question. */
  tag: string;
  /** What it says while the answer is on its way. */
  wait: string;
  compact?: boolean;
  onClick: () => Promise<void>;
  children: string;
}

/** Asks the AI. One question at a time. */
export const AskButton = ({ busy, tag, wait, compact, onClick, children }: AskButtonProps) => (
  <PlainButton
    variant="secondary"
    compact={compact}
    disabled={busy !== ""}
    onClick={() => void onClick()}
  >
    {busy === tag ? wait : children}
  </PlainButton>
);
