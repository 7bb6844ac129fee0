import { useEffect } from "react";

import { live, useLive } from "../../core/live.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { firstScreens } from "./firstScreens.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const later = live<SectionScreens | "loading" | "missing" | undefined>(undefined);

/** Fetches the second script: in a quiet moment after the start, or at once when one of its sections is opened. */
export async function loadLaterScreens(): Promise<void> {
  // Run twice, it would hold everything twice.
  if (later.get() && later.get() !== "missing") return;
  later.set("loading");
  later.set(
    await import("./laterScreens.ts")
      .then(({ laterScreens }) => laterScreens)
      .catch(() => "missing" as const),
  );
}

/** The screen that a section id leads to. */
export function SectionScreen({ id }: { id: SectionId }) {
  const First = (firstScreens as SectionScreens)[id];
  return First ? <First /> : <LaterScreen id={id} />;
}

function LaterScreen({ id }: { id: SectionId }) {
  const screens = useLive(later);
  useEffect(() => void loadLaterScreens(), []);
  if (screens === "missing")
    return (
      <Callout
        title="الصفحة دي ما اتحملتش"
        actions={<PlainButton onClick={() => void loadLaterScreens()}>جرّب تاني</PlainButton>}
      >
        دفاترك وباقي الصفحات زي ما هي. اتأكد إن النت شغال، أو اقفل البرنامج وافتحه تاني.
      </Callout>
    );
  const Screen = typeof screens === "object" && screens[id];
  return Screen ? <Screen /> : <output>جاري التحميل…</output>;
}
