import { useEffect, useState } from "react";

/** The device's time and so much more, in whole steps: a component is drawn again when a new one begins. */
export function useShownTime(off: number, stepMs = 1000): number {
  const [time, setTime] = useState(() => stepOf(off, stepMs));
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const tick = () => {
      setTime(stepOf(off, stepMs));
      // At the beginning of each second: an even beat would skip one now and then.
      timer = setTimeout(tick, 1000 - ((Date.now() + off) % 1000));
    };
    tick();
    return () => clearTimeout(timer);
  }, [off, stepMs]);
  return time;
}

const stepOf = (off: number, stepMs: number) => Math.floor((Date.now() + off) / stepMs) * stepMs;
