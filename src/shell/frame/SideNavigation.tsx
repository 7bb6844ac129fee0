import { memo } from "react";

import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { Section } from "../../core/navigation/sections.ts";
import { goToSection } from "../navigation/navigation.ts";
import { isSideCurrent, sideGroups } from "../navigation/navRules.ts";
import type { Sections } from "../navigation/useSections.ts";

export const SideNavigation = memo(({ sections: { list, current } }: { sections: Sections }) => (
  <nav className="tx-side" aria-label="الصفحات">
    {sideGroups(list).map(({ title, sections }) => (
      <div key={title}>
        <h2>{title}</h2>
        {sections.map((section) => (
          <SideLink key={section.id} {...section} isCurrent={isSideCurrent(section.id, current)} />
        ))}
      </div>
    ))}
    {/* A wide screen has no bottom bar, and an employee logs out in the More view. */}
    <div>
      <SideLink id="more" title="المزيد" isCurrent={current === "more"} />
    </div>
  </nav>
));

/** Opening a section draws the two links that change, not all sixty. */
const SideLink = memo(({ id, title, isCurrent }: Section & { isCurrent: boolean }) => (
  <a
    href={`#${id}`}
    aria-current={isCurrent ? "page" : undefined}
    onClick={(event) => {
      event.preventDefault();
      goToSection(id);
    }}
  >
    <NavIcon n={id} />
    {title}
  </a>
));
