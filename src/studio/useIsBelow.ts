import { useEffect, useRef, useState } from "react";

/** Whether the paper lies above the screen: then a small picture of it stays in sight. */
export function useIsBelow() {
  const bench = useRef<HTMLDivElement>(null);
  const [isBelow, setBelow] = useState(false);
  useEffect(() => {
    const watched = bench.current;
    if (!watched) return undefined;
    const observer = new IntersectionObserver(([entry]) => {
      if (entry) setBelow(!entry.isIntersecting && entry.boundingClientRect.top < 0);
    });
    observer.observe(watched);
    return () => observer.disconnect();
  }, []);
  return { isBelow, bench };
}
