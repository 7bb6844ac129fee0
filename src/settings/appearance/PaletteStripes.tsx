import type { Palette } from "./themeTables.ts";

/** Main dark, main and accent side by side. */
export const PaletteStripes = ({ palette: { gd, g, au } }: { palette: Palette }) => (
  <span className="tx-stripes" aria-hidden="true">
    {[gd, g, au].map((colour) => (
      <i key={colour} style={{ background: colour }} />
    ))}
  </span>
);
