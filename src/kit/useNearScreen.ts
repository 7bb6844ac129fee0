import { useLayoutEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";

const waiting = new Set<() => void>();
const showOf = new Map<Element, () => void>();
let observer: IntersectionObserver | undefined;

/**
 * False until the element comes near the screen or the page is printed. Blocks of a very long list wait empty until
 * then: a hundred thousand rows at once would take seconds and the memory of a phone.
 */
export function useNearScreen<Kind extends Element>(isNearFirst: boolean) {
  const element = useRef<Kind>(null);
  const [isNear, setIsNear] = useState(isNearFirst);
  useLayoutEffect(() => {
    const watched = element.current;
    if (isNear || !watched) return undefined;
    observer ??= startObserver();
    const show = () => setIsNear(true);
    showOf.set(watched, show);
    observer.observe(watched);
    const forget = onWholePage(show);
    return () => {
      forget();
      showOf.delete(watched);
      observer?.unobserve(watched);
    };
  }, [isNear]);
  return [isNear, element] as const;
}

/** Draws everything that still waits: for printing, and for whoever reads the page. */
export function drawWaitingBlocks(): void {
  // What a list shows more of may stand in parts, and these hold blocks that wait in their turn.
  for (let level = 0; level < 3 && waiting.size > 0; level++)
    flushSync(() => waiting.forEach((show) => show()));
}

/** Calls `show` once the whole page is wanted; returns the way to forget it. */
export function onWholePage(show: () => void): () => void {
  // The printer takes the page as it stands when the event is over.
  addEventListener("beforeprint", drawWaitingBlocks);
  waiting.add(show);
  return () => waiting.delete(show);
}

const startObserver = () =>
  new IntersectionObserver(
    (entries) => {
      for (const { isIntersecting, target } of entries) if (isIntersecting) showOf.get(target)?.();
    },
    { rootMargin: "1500px 0px" },
  );
