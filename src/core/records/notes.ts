/** What the owner wants to remember. Title and text are never both blank. */
export interface Note {
  id: string;
  t: string;
  b: string;
  /** Its paper, a key of `noteColors`. */
  c: string;
  /** Stays on top. */
  pin: boolean;
  /** Last saved, ms. */
  ts: number;
}

/** A message to the team. It is never changed after it was sent. */
export interface ChatMessage {
  id: string;
  /** Sent, ms. */
  t: number;
  /** Id of the user, or of the device while nobody is logged in. */
  by: string;
  /** The sender's name at that time. */
  n: string;
  x: string;
}
