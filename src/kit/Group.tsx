import { type ComponentProps, type ReactNode, useId } from "react";

import { classes } from "./classes.ts";

export interface GroupProps extends ComponentProps<"section"> {
  label: ReactNode;
  /** True: the label is the heading. A text: it is the heading, and the label stands small above it. */
  heading?: boolean | string | undefined;
  /** Buttons at the end of the heading's line. */
  actions?: ReactNode;
}

export function Group({ label, heading, actions, className, children, ...rest }: GroupProps) {
  const id = useId();
  const title = heading === true ? label : heading || "";
  const caption = heading === true ? "" : label;
  const names = (
    <>
      {caption && (
        <small id={`${id}label`} className="tx-soft">
          {caption}
        </small>
      )}
      {title && <h2 id={`${id}title`}>{title}</h2>}
    </>
  );
  return (
    <section
      aria-labelledby={title ? `${id}title` : caption ? `${id}label` : undefined}
      {...rest}
      className={classes("tx-group", className)}
    >
      {(caption || title || actions) && (
        <div className="tx-head">
          <div className="tx-head-text">{names}</div>
          {actions}
        </div>
      )}
      {children}
    </section>
  );
}
