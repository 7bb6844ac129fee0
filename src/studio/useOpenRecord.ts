import { useState } from "react";

import { useOwnPage } from "../core/navigation/useOwnPage.ts";

/** The record whose editor is open, if it still exists. An editor is a place of its own: back leads to the list. */
export function useOpenRecord<Kind extends { id: string }>(records: readonly Kind[], first = "") {
  const [openId, setOpenId] = useState(first);
  const open = records.find(({ id }) => id === openId);
  useOwnPage(open?.id, () => setOpenId(""));
  return [open, setOpenId] as const;
}
