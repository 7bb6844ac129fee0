import { useMemo } from "react";

import { loggedInUser } from "../../core/access/currentUser.ts";
import { useLive } from "../../core/live.ts";
import {
  canOpenSection,
  effectiveSection,
  openSections,
  type Section,
} from "../../core/navigation/sections.ts";
import { type SectionId } from "../../core/navigation/sectionTable.ts";
import { appearance } from "../../settings/appearance/appearance.ts";
import { useUnreadMessages } from "../effects/unreadMessages.ts";
import { requestedSection } from "./navigation.ts";

export interface Sections {
  canOpen: (id: string) => boolean;
  current: SectionId;
  /** What may be opened now, in the order of the menus. */
  list: Section[];
}

/** The sections as this user sees them now; follows rights, switches and the section asked for. */
export function useSections(): Sections {
  const { off } = useLive(appearance);
  const user = useLive(loggedInUser);
  const requested = useLive(requestedSection);
  const unread = useUnreadMessages();
  return useMemo(() => {
    // The rights check reads who is logged in by itself; `user` is here to ask it again.
    const canOpen = (id: string) => canOpenSection(id, off);
    return {
      canOpen,
      current: effectiveSection(requested, canOpen),
      list: openSections(canOpen, unread),
    };
    // oxlint-disable-next-line react/exhaustive-deps
  }, [off, user, requested, unread]);
}
