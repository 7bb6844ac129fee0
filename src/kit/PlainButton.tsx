import type { ComponentProps } from "react";

import { classes } from "./classes.ts";

export interface PlainButtonProps extends ComponentProps<"button"> {
  variant?: "secondary" | "ghost" | "danger" | undefined;
  compact?: boolean | undefined;
  pill?: boolean | undefined;
  wide?: boolean | undefined;
  selected?: boolean | undefined;
  /** Looks switched off and does nothing, yet keyboard and screen reader still find it. */
  unavailable?: boolean | undefined;
  busy?: boolean | undefined;
}

const VARIANT = { secondary: "is-quiet", ghost: "is-ghost", danger: "is-danger" };

export function PlainButton({
  variant,
  compact,
  pill,
  wide,
  selected,
  unavailable,
  busy,
  className,
  onClick,
  ...rest
}: PlainButtonProps) {
  const idle = unavailable || busy;
  return (
    <button
      type="button"
      aria-pressed={selected}
      aria-disabled={idle || undefined}
      aria-busy={busy || undefined}
      {...rest}
      onClick={idle ? (event) => event.preventDefault() : onClick}
      className={classes(
        "tx-btn",
        variant && VARIANT[variant],
        compact && "is-compact",
        pill && "is-pill",
        wide && "is-wide",
        className,
      )}
    />
  );
}
