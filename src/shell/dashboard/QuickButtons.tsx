import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { useLive } from "../../core/live.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { appearance } from "../../settings/appearance/appearance.ts";
import {
  defaultHomeButtons,
  type HomeButton,
  homeButtonCatalogue,
} from "../../settings/appearance/homeTables.ts";
import { documentsMode, goToSection } from "../navigation/navigation.ts";

export function QuickButtons({ canOpen }: { canOpen: (id: string) => boolean }) {
  const { tl: chosen = defaultHomeButtons } = useLive(appearance);
  const buttons = chosen
    .flatMap((label) => homeButtonCatalogue.find((button) => button.label === label) ?? [])
    .filter(({ section }) => canOpen(section));
  const open = ({ document, section }: HomeButton) => {
    if (document) documentsMode.set(document);
    goToSection(section as SectionId);
  };
  if (buttons.length === 0) return null;
  return (
    <nav className="tx-quick" aria-label="أزرار سريعة">
      {buttons.map((button) => (
        <button
          key={button.label}
          type="button"
          className={`is-${button.tone}`}
          onClick={() => open(button)}
        >
          <NavIcon n={button.icon} />
          {button.title ?? button.label}
        </button>
      ))}
    </nav>
  );
}
