import { type RefObject, useEffect, useRef } from "react";

/** For an editor that opens far from the row it belongs to: brings the element to the middle of the screen. */
export function useInSight<Box extends HTMLElement>(): RefObject<Box | null> {
  const box = useRef<Box>(null);
  useEffect(() => {
    const timer = setTimeout(
      () => box.current?.scrollIntoView({ behavior: "smooth", block: "center" }),
      80,
    );
    return () => clearTimeout(timer);
  }, []);
  return box;
}
