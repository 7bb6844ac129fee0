import { use } from "react";

import { showMessage } from "../messages.ts";
import { MicButton } from "./MicButton.tsx";
import { VoiceKey } from "./VoiceKey.ts";

/** The button of a search box anywhere in the program. */
export const VoiceButton = (props: { text: string; onText: (text: string) => void }) => (
  <MicButton {...props} gem={use(VoiceKey)} onMsg={showMessage} />
);
