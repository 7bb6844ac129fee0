import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { useLive } from "../../core/live.ts";
import { appearance } from "../../settings/appearance/appearance.ts";
import { goToSection } from "../navigation/navigation.ts";
import { isTabCurrent, tabBarEntries } from "../navigation/navRules.ts";
import type { Sections } from "../navigation/useSections.ts";

export function TabBar({ sections: { canOpen, current } }: { sections: Sections }) {
  const entries = tabBarEntries(useLive(appearance).bar, canOpen);
  return (
    <nav className="tx-tabbar" aria-label="التنقل السريع">
      {entries.map(({ id, title, target }) => (
        <button
          key={id}
          type="button"
          aria-current={isTabCurrent(id, current, entries) ? "page" : undefined}
          onClick={() => goToSection(target)}
        >
          <NavIcon n={id} />
          {title}
        </button>
      ))}
    </nav>
  );
}
