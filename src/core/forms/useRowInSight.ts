import { type RefObject, useEffect, useRef } from "react";

/** For what unfolds below the row it belongs to: moves the page as little as shows both, the row first. */
export function useRowInSight<Panel extends HTMLElement>(): RefObject<Panel | null> {
  const panel = useRef<Panel>(null);
  useEffect(() => {
    panel.current?.closest("li")?.scrollIntoView({ block: "nearest" });
  }, []);
  return panel;
}
