export interface BrochurePalette {
  name: string;
  primary: string;
  accent: string;
  /** Text on the primary colour. */
  on: string;
  background: string;
}

const palettes: readonly [BrochurePalette, ...BrochurePalette[]] = [
  {
    name: "أخضر وذهبي",
    primary: "#0b4f3c",
    accent: "#c9a227",
    on: "#ffffff",
    background: "#f4f1e6",
  },
  { name: "كحلي", primary: "#13294b", accent: "#e8a317", on: "#ffffff", background: "#eef2f8" },
  {
    name: "بني دافئ",
    primary: "#5a3a22",
    accent: "#d9a441",
    on: "#ffffff",
    background: "#f8f0e4",
  },
];
export const brochurePalettes: readonly BrochurePalette[] = palettes;

/** A drawing of another version may name a place that isn't there. */
export const brochurePalette = (place: number) => palettes[place] ?? palettes[0];
