import { type RefObject, useEffect, useRef } from "react";

import { appDisplayName, englishProductName } from "../../core/appInfo.ts";
import { isEnglishUi } from "../../core/language/language.ts";
import { translateToEnglish } from "../../core/language/translate.ts";
import { crumbTitle } from "../../core/navigation/sections.ts";
import { type SectionId } from "../../core/navigation/sectionTable.ts";
import { requestedSection } from "../navigation/navigation.ts";

/**
 * Tells where the user is whoever does not see it: the window is named after the section, and the focus goes to the
 * section that was opened, unless it took the focus to a field of its own. The first section waits to be read.
 */
export function useWhereabouts(current: SectionId): RefObject<HTMLElement | null> {
  const section = useRef<HTMLElement>(null);
  const isOpened = useRef(false);
  useEffect(() => requestedSection.subscribe(() => leaveSection(section.current)), []);
  useEffect(() => {
    const plainTitle = document.title;
    const title = crumbTitle(current);
    if (title)
      document.title = isEnglishUi
        ? `${translateToEnglish(title)} · ${englishProductName}`
        : `${title} · ${appDisplayName}`;
    if (isOpened.current) focusSection(section.current);
    isOpened.current = true;
    return () => {
      document.title = plainTitle;
    };
  }, [current]);
  return section;
}

/** Taken out with the focus in it, the old section would be styled and laid out once more by the browser. */
function leaveSection(section: HTMLElement | null): void {
  const { activeElement } = document;
  if (activeElement instanceof HTMLElement && section?.contains(activeElement))
    activeElement.blur();
}

function focusSection(section: HTMLElement | null): void {
  const { activeElement } = document;
  if (activeElement !== section && section?.contains(activeElement)) return;
  // Said again when the section before had the focus itself.
  section?.blur();
  section?.focus({ preventScroll: true });
}
