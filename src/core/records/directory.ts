/** An outside contact that the business doesn't trade with yet. All texts as typed. */
export interface DirectoryEntry {
  /** Starts "dr-". */
  id: string;
  name: string;
  country: string;
  /** The goods it deals in. */
  cats: string;
  kind: string;
  site: string;
  ph: string;
  em: string;
  nt: string;
  /** False on a copy of a ready-made row. */
  seed?: boolean;
}
