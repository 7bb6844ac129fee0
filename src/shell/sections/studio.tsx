import { memo } from "react";

import { stores } from "../../books/books.ts";
import { useLive } from "../../core/live.ts";
import { tell } from "../../core/messages.ts";
import { PrintStudio } from "../../studio/PrintStudio.tsx";
import { changerOf } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Studio = memo(PrintStudio);

const changeCards = changerOf("productCards");
const changeDesigns = changerOf("printDesigns");
const changeLogos = changerOf("logos");

export const studioSections: SectionScreens = {
  prt: function PrintSection() {
    return (
      <Studio
        cards={useLive(stores.productCards)}
        setCards={changeCards}
        designs={useLive(stores.printDesigns)}
        setDesigns={changeDesigns}
        logos={useLive(stores.logos)}
        setLogos={changeLogos}
        inv={useLive(stores.items)}
        onMsg={tell}
      />
    );
  },
};
