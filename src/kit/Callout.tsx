/*
 * Draws a message box with an icon, a title and, where given, a text and buttons. The tone picks
 * both the class and the icon from one table.
 */
import type { ReactNode } from "react";

interface CalloutProps {
  title: ReactNode;
  tone?: keyof typeof TONES | undefined;
  actions?: ReactNode;
  children?: ReactNode;
  /** Screen readers say it at once. */
  alert?: boolean | undefined;
}

/**
 * Outline and exclamation mark are one path, so a single element draws any icon.
 */
const TRIANGLE =
  "M21.73 18l-8-14a2 2 0 0 0-3.48 0l-8 14A2 2 0 0 0 4 21h16a2 2 0 0 0 1.73-3M12 9v4M12 17h.01";
const CIRCLE = "M2 12a10 10 0 1 0 20 0a10 10 0 1 0 -20 0";
/**
 * The keys are also the allowed tones: an entry more here widens the prop.
 */
const TONES = {
  warn: { className: "is-warn", path: TRIANGLE },
  bad: { className: "is-bad", path: TRIANGLE },
  note: { className: "is-note", path: `${CIRCLE}M12 16v-4M12 8h.01` },
  good: { className: "is-good", path: `${CIRCLE}M16 9l-5.5 5.5L8 12` },
};

export function Callout({ title, tone = "warn", actions, children, alert }: CalloutProps) {
  // The icon is hidden from screen readers, so the title has to tell what the tone shows.
  const { className, path } = TONES[tone];
  return (
    <div className={`tx-callout ${className}`} role={alert ? "alert" : undefined}>
      <svg className="tx-gl" viewBox="0 0 24 24" aria-hidden="true">
        <path d={path} />
      </svg>
      <div>
        <b>{title}</b>
        {children && <div className="tx-callout-text">{children}</div>}
        {actions && <div className="tx-actions">{actions}</div>}
      </div>
    </div>
  );
}
