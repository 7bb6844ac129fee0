/** How the page looks on this device; kept apart from the books. */
export interface AppearancePrefs {
  /** Palette key, or "custom". */
  theme: string;
  dark: "auto" | "light" | "dark";
  /** Switched-off features by id. */
  off: Record<string, boolean>;
  dens: "normal" | "compact";
  /** Own main and accent colour, "#rrggbb" or "". */
  cc: string;
  ca: string;
  look: string;
  fnt?: string;
  /** Sections of the bottom bar and labels of the home buttons, when the user chose them. */
  bar?: string[];
  tl?: string[];
}
