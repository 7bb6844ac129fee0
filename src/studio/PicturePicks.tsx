import type { CSSProperties, ReactNode } from "react";

import { classes } from "../kit/classes.ts";

interface PicturePicksProps {
  /** "six": all in one line or three and three; "line": pushed aside on a phone. */
  className?: string | undefined;
  /** Width of a pick in pixels. */
  size?: number;
  label?: string;
  children: ReactNode;
}

/** Choices as small pictures with their names. */
export const PicturePicks = ({ className, size, label, children }: PicturePicksProps) => (
  <fieldset
    className={classes("tx-samples", className)}
    aria-label={label}
    style={size ? ({ "--pick": `${size}px` } as CSSProperties) : undefined}
  >
    {children}
  </fieldset>
);

interface PickProps {
  picture: ReactNode;
  isOn?: boolean;
  onClick: () => void;
  children: ReactNode;
}

export const Pick = ({ picture, isOn, onClick, children }: PickProps) => (
  <button type="button" className="tx-way" aria-pressed={isOn} onClick={onClick}>
    {picture}
    <span>{children}</span>
  </button>
);
