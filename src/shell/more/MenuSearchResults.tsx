import { useMemo, useState } from "react";

import { stores } from "../../books/books.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { goToSection, openPartyLedger } from "../navigation/navigation.ts";
import { walkToElement } from "../navigation/pageWalker.ts";
import type { Sections } from "../navigation/useSections.ts";
import { searchItems, searchParties, type SearchResult, searchSections } from "./moreMenu.ts";

interface Props {
  query: string;
  sections: Sections;
  onOpened: () => void;
}

export function MenuSearchResults({ query, sections: { canOpen, list }, onOpened }: Props) {
  const [showsAll, setShowsAll] = useState(false);
  const { all: parties } = useParties();
  const items = useLive(stores.items);
  const results = useMemo(
    () =>
      [
        ...searchSections(query, list),
        ...(canOpen("home") || canOpen("ledger") ? searchParties(query, parties) : []),
        ...(canOpen("inv") ? searchItems(query, items) : []),
      ].sort((a, b) => a.score - b.score),
    [query, list, canOpen, parties, items],
  );
  const open = ({ target }: SearchResult) => {
    onOpened();
    if ("party" in target) return openPartyLedger(target.party);
    if ("section" in target) {
      goToSection(target.section);
      return walkToElement(target.path);
    }
    goToSection("inv");
    // The stock screen needs a moment to stand before it can be told which item to open.
    setTimeout(
      () =>
        window.dispatchEvent(
          new CustomEvent("tx-open", { detail: { t: "item", id: target.item } }),
        ),
      350,
    );
  };
  return (
    <Group label="" className="tx-srch" aria-live="polite">
      <h2>
        نتائج البحث <small className="tx-soft">{results.length}</small>
      </h2>
      {results.length === 0 && (
        <p>مفيش نتيجة. جرّب كلمة تانية أو جزء من الكلمة (مثلا «خزن» أو «فاتور» أو «نسخ»).</p>
      )}
      <Rows>
        {results.slice(0, showsAll ? undefined : 8).map((result) => (
          <Row
            key={result.key}
            title={<span data-nolang={result.isName ? "1" : undefined}>{result.title}</span>}
            small={result.place}
            onClick={() => open(result)}
          />
        ))}
      </Rows>
      {!showsAll && results.length > 8 && (
        <PlainButton
          variant="ghost"
          onClick={() => setShowsAll(true)}
        >{`عرض كل النتائج (${results.length})`}</PlainButton>
      )}
    </Group>
  );
}
