import { useEffect, useState } from "react";

import { useBackClose } from "../core/navigation/useBackClose.ts";

/** The record whose editor is open, if it still exists. An editor is a place of its own: back leads to the list. */
export function useOpenRecord<Kind extends { id: string }>(records: readonly Kind[], first = "") {
  const [openId, setOpenId] = useState(first);
  const open = records.find(({ id }) => id === openId);
  useBackClose(open !== undefined, () => setOpenId(""));
  useEffect(() => {
    scrollTo(0, 0);
  }, [openId]);
  return [open, setOpenId] as const;
}
