import { useState } from "react";

import type { Tell } from "../core/messages.ts";
import type { Change } from "../core/records/change.ts";
import type { StockItem } from "../core/records/stock.ts";
import type { Logo, PrintDesign, ProductCard } from "../core/records/studio.ts";
import { newId } from "../core/values/ids.ts";
import { Tabs } from "../kit/Tabs.tsx";
import { ProductCardsScreen, type ProductCardsScreenProps } from "./cards/ProductCardsScreen.tsx";
import { newDesign } from "./designs/designChanges.ts";
import { PackageDesignScreen } from "./designs/PackageDesignScreen.tsx";
import type { ChangeDesigns } from "./designs/useOpenDesign.ts";
import { LogoDesigner } from "./logos/LogoDesigner.tsx";

interface PrintStudioProps {
  cards: readonly ProductCard[];
  setCards: ProductCardsScreenProps["setRows"];
  designs: readonly PrintDesign[];
  setDesigns: ChangeDesigns;
  logos: readonly Logo[];
  setLogos: Change<Logo[]>;
  inv: readonly StockItem[];
  onMsg: Tell;
}

const tabs = [
  { value: "d", label: "تصميمات الشكاير" },
  { value: "c", label: "كارتات البيانات" },
  { value: "l", label: "مصمم اللوجو" },
] as const;

/** All that a printing house is given: designs, data cards, logos. */
export function PrintStudio(props: PrintStudioProps) {
  const { cards, setCards, designs, setDesigns, logos, setLogos, inv, onMsg } = props;
  const [tab, setTab] = useState<(typeof tabs)[number]["value"]>("d");
  const [seeded, setSeeded] = useState("");
  const designOf = (card: ProductCard) => {
    const design = newDesign("flat", 1, newId, card);
    const done = "اتعمل تصميم من الكارتة. عدّل عليه زي ما تحب.";
    if (!setDesigns((known) => [design, ...known], { done })) return;
    setSeeded(design.id);
    setTab("d");
  };
  return (
    <>
      <Tabs
        label="المطبوعات"
        tabs={tabs}
        value={tab}
        onChange={(next) => {
          setSeeded("");
          setTab(next);
        }}
      />
      {tab === "d" && (
        <PackageDesignScreen
          rows={designs}
          setRows={setDesigns}
          cards={cards}
          logos={logos}
          inv={inv}
          onMsg={onMsg}
          first={seeded}
        />
      )}
      {tab === "c" && (
        <ProductCardsScreen
          rows={cards}
          setRows={setCards}
          inv={inv}
          onMsg={onMsg}
          onDesign={designOf}
        />
      )}
      {tab === "l" && <LogoDesigner rows={logos} setRows={setLogos} onMsg={onMsg} />}
    </>
  );
}
