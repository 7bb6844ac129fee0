import { use } from "react";

import { tell } from "../messages.ts";
import { MicButton } from "./MicButton.tsx";
import { VoiceKey } from "./VoiceKey.ts";

/** The button of a search box anywhere in the program. */
export const VoiceButton = ({ onText }: { onText: (text: string) => void }) => (
  <MicButton gem={use(VoiceKey)} onText={onText} onMsg={tell} />
);
