import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import { goToSection } from "../navigation/navigation.ts";
import { hubTabs } from "../navigation/navRules.ts";
import type { Sections } from "../navigation/useSections.ts";

/** Tabs to the sections that belong with this one. */
export function HubStrip({ sections: { current, list } }: { sections: Sections }) {
  const hub = hubTabs(current, list);
  if (!hub) return null;
  const tabs = hub.tabs.map(({ section, label }) => ({ value: section, label }));
  return (
    <Tabs
      label={hub.title}
      tabs={tabs}
      value={current}
      onChange={(id) => goToSection(id as SectionId)}
    />
  );
}
