import type { KeyboardEvent, ReactNode } from "react";

/** A free text and the names offered for it. Arrows lead to the names, Tab past them: the next amount is none of them. */
export const NameWithOffers = ({ children }: { children: ReactNode }) => (
  <div className="tx-name" role="presentation" onKeyDown={walk}>
    {children}
  </div>
);

function walk(event: KeyboardEvent<HTMLElement>) {
  const { currentTarget, target, key } = event;
  const all = (selector: string) => currentTarget.querySelectorAll<HTMLElement>(selector);
  const stops = [...all(":scope > .tx-field input, :scope > .tx-suggest button")];
  const place = stops.findIndex((stop) => stop === target);
  if (place < 0) return;
  if (key === "Tab") {
    // A list that scrolls would be a stop itself.
    const offers = all(":scope > .tx-suggest, :scope > .tx-suggest button");
    for (const offer of offers) offer.tabIndex = -1;
  }
  const step = { ArrowDown: 1, ArrowUp: -1 }[key];
  const next = step && stops[place + step];
  if (!next) return;
  event.preventDefault();
  next.focus();
}
