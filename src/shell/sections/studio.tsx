import { memo } from "react";

import { stores } from "../../books/books.ts";
import { useSettings } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import { BrochureScreen } from "../../studio/brochure/BrochureScreen.tsx";
import { MarketingScreen } from "../../studio/marketing/MarketingScreen.tsx";
import { PrintStudio } from "../../studio/PrintStudio.tsx";
import { changerOf } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Studio = memo(PrintStudio);
const Brochure = memo(BrochureScreen);
const Marketing = memo(MarketingScreen);

const changeCards = changerOf("productCards");
const changeDesigns = changerOf("printDesigns");
const changeLogos = changerOf("logos");
const changeMarketing = changerOf("marketing", { log: "تعديل في التسويق والعمولات" });

export const studioSections = {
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
        onMsg={showMessage}
      />
    );
  },
  mkb: function BrochureSection() {
    const { dc, co } = useSettings();
    return (
      <Brochure
        inv={useLive(stores.items)}
        pl={useLive(stores.priceLists)}
        cur={dc || "EGP"}
        co={co}
        onMsg={showMessage}
      />
    );
  },
  mkc: function MarketingSection() {
    return (
      <Marketing
        parties={useParties().all}
        data={useLive(stores.marketing)}
        setData={changeMarketing}
        onMsg={showMessage}
      />
    );
  },
} satisfies SectionScreens;
