import { type KeyboardEvent, useLayoutEffect, useRef } from "react";

import type { Option } from "./option.ts";

interface TabsProps<Value extends string> {
  label: string;
  tabs: readonly Option<Value>[];
  value: Value;
  onChange: (value: Value) => void;
}

export function Tabs<Value extends string>({ label, tabs, value, onChange }: TabsProps<Value>) {
  const chosen = tabs.findIndex((tab) => tab.value === value);
  const line = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const show = () => line.current && showChild(line.current, chosen);
    show();
    const frame = requestAnimationFrame(show); // English words come in after the first drawing
    return () => cancelAnimationFrame(frame);
  }, [chosen]);
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const list = event.currentTarget;
    const forward = getComputedStyle(list).direction === "rtl" ? "ArrowLeft" : "ArrowRight";
    const backward = forward === "ArrowLeft" ? "ArrowRight" : "ArrowLeft";
    const goal = { [forward]: chosen + 1, [backward]: chosen - 1, Home: 0, End: tabs.length - 1 }[
      event.key
    ];
    // Alt and an arrow is the way back.
    if (goal === undefined || event.altKey) return;
    event.preventDefault();
    const index = (goal + tabs.length) % tabs.length;
    const next = tabs[index];
    if (next) onChange(next.value);
    (list.children[index] as HTMLElement | undefined)?.focus();
  };
  return (
    <div
      ref={line}
      className="tx-tabs"
      role="tablist"
      aria-label={label}
      tabIndex={-1}
      onKeyDown={onKeyDown}
    >
      {tabs.map((tab, index) => (
        <button
          key={tab.value}
          type="button"
          role="tab"
          aria-selected={tab.value === value}
          tabIndex={index === Math.max(chosen, 0) ? 0 : -1}
          onClick={() => onChange(tab.value)}
        >
          {tab.label}
        </button>
      ))}
    </div>
  );
}

/** Moves the line sideways only: scrollIntoView would move the page too. */
function showChild(line: HTMLElement, index: number): void {
  const child = line.children[index]?.getBoundingClientRect();
  const sight = line.getBoundingClientRect();
  if (!child) return;
  if (child.left < sight.left) line.scrollLeft += child.left - sight.left;
  else if (child.right > sight.right) line.scrollLeft += child.right - sight.right;
}
