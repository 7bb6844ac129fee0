import { useState } from "react";
import { flushSync } from "react-dom";

import { PlainButton } from "../../kit/PlainButton.tsx";

/** A book opens at today: how many of its last lines are shown, and the button that shows the older ones above them. */
export function useLastLines(count: number) {
  const [isWhole, setIsWhole] = useState(false);
  const last = matchMedia("(min-width: 768px)").matches ? 8 : 4;
  if (isWhole || count <= last) return { last: undefined, olderButton: undefined };
  const showAll = (button: Element) => {
    const bottomOf = (element: Element | null) => element?.getBoundingClientRect().bottom ?? 0;
    const book = button.closest("section");
    const before = bottomOf(book);
    flushSync(() => setIsWhole(true));
    scrollBy(0, bottomOf(book) - before); // what was in sight stays there
  };
  const olderButton = (
    <PlainButton variant="ghost" compact onClick={(event) => showAll(event.currentTarget)}>
      عرض الأقدم
    </PlainButton>
  );
  return { last, olderButton };
}
