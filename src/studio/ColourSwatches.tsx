import { studioColours } from "./designs/packageTables.ts";

interface ColourSwatchesProps {
  /** The colour now, and what a chosen one is handed to. */
  v: string;
  f: (colour: string) => void;
}

/** Twelve colours that print well, and any other. */
export const ColourSwatches = ({ v, f }: ColourSwatchesProps) => (
  <div className="tx-colours">
    {studioColours.map((colour) => (
      <button
        key={colour}
        type="button"
        aria-label={colour}
        aria-pressed={colour === v}
        style={{ background: colour }}
        onClick={() => f(colour)}
      />
    ))}
    <label title="لون مخصص">
      +
      <input
        type="color"
        aria-label="لون مخصص"
        value={/^#[0-9a-f]{6}$/i.test(v) ? v.toLowerCase() : "#000000"}
        onChange={(event) => f(event.target.value)}
      />
    </label>
  </div>
);
