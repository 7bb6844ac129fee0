import type { ReactNode } from "react";

import { Glyph } from "../core/icons/Glyph.tsx";
import { NavIcon } from "../core/icons/NavIcon.tsx";

interface DoorProps {
  icon: string;
  /** Colour of the icon: green, blue, orange, red or purple. */
  tone?: "g" | "b" | "o" | "r" | "p";
  title: string;
  /** How it is set now. */
  value?: ReactNode;
  children: ReactNode;
}

/** A card of the settings as one row of a list, which opens in its place. */
export const Door = ({ icon, tone = "g", title, value, children }: DoorProps) => (
  <details className="tx-door">
    <summary className={`tx-row is-${tone}`}>
      <NavIcon n={icon} />
      <span className="tx-body">
        <b>{title}</b>
        {value && <small>{value}</small>}
      </span>
      <Glyph n="fwd" />
    </summary>
    {children}
  </details>
);

export const Doors = ({ children }: { children: ReactNode }) => (
  <div className="tx-doors">{children}</div>
);
