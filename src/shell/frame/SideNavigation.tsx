import { memo } from "react";

import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { goToSection } from "../navigation/navigation.ts";
import { isSideCurrent, sideGroups } from "../navigation/navRules.ts";
import type { Sections } from "../navigation/useSections.ts";

export const SideNavigation = memo(({ sections: { list, current } }: { sections: Sections }) => (
  <nav className="tx-side" aria-label="الصفحات">
    {sideGroups(list).map(({ title, sections }) => (
      <div key={title}>
        <h2>{title}</h2>
        {sections.map(({ id, title: name }) => (
          <a
            key={id}
            href={`#${id}`}
            aria-current={isSideCurrent(id, current) ? "page" : undefined}
            onClick={(event) => {
              event.preventDefault();
              goToSection(id);
            }}
          >
            <NavIcon n={id} />
            {name}
          </a>
        ))}
      </div>
    ))}
  </nav>
));
