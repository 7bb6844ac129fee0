import { type RefObject, useLayoutEffect, useRef } from "react";

/** For an answer that was waited for: the value of the newest drawing, not of the one in which the question was asked. */
export function useNewest<Value>(value: Value): RefObject<Value> {
  const newest = useRef(value);
  useLayoutEffect(() => {
    newest.current = value;
  });
  return newest;
}
