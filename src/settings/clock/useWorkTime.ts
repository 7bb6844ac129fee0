import { useMemo } from "react";

import { useShownTime } from "./useShownTime.ts";
import { formatWorkTime, readUsage, usageTotals } from "./workTime.ts";

/** Working time in words; read once a minute. */
export function useWorkTime(weekStart: number) {
  const minute = useShownTime(0, 60_000);
  return useMemo(() => {
    const { day, wk, mo, all } = usageTotals(readUsage(), new Date(minute), weekStart);
    return {
      day: formatWorkTime(day),
      wk: formatWorkTime(wk),
      mo: formatWorkTime(mo),
      all: formatWorkTime(all),
    };
  }, [minute, weekStart]);
}
