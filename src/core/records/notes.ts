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
