import { useMemo } from "react";

import { stores } from "../../books/books.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { HitRows } from "../../team/find/HitRows.tsx";
import { menuSearch } from "../navigation/navigation.ts";
import type { Sections } from "../navigation/useSections.ts";
import { openHit } from "../search/openHit.ts";
import { searchItems, searchParties, searchSections } from "../search/searches.ts";

interface Props {
  query: string;
  sections: Sections;
}

export function MenuSearchResults({ query, sections: { canOpen, list } }: Props) {
  const { text, showsAll } = useLive(menuSearch);
  const { all: parties } = useParties();
  const items = useLive(stores.items);
  const results = useMemo(
    () =>
      [
        ...searchSections(query, list),
        ...(canOpen("ledger") ? searchParties(query, parties, 4) : []),
        ...(canOpen("inv") ? searchItems(query, items, 4) : []),
      ].sort((a, b) => a.score - b.score),
    [query, list, canOpen, parties, items],
  );
  return (
    <Group label="" className="tx-srch" aria-live="polite">
      <h2>
        نتائج البحث <small className="tx-soft">{results.length}</small>
      </h2>
      {results.length === 0 && (
        <p>مفيش نتيجة. جرّب كلمة تانية أو جزء من الكلمة (مثلا «خزن» أو «فاتور» أو «نسخ»).</p>
      )}
      <HitRows
        hits={results.slice(0, showsAll ? undefined : 8)}
        onOpen={({ target }) => {
          menuSearch.set({ text: "", showsAll: false });
          openHit(target);
        }}
      />
      {!showsAll && results.length > 8 && (
        <PlainButton
          variant="ghost"
          onClick={() => menuSearch.set({ text, showsAll: true })}
        >{`عرض كل النتائج (${results.length})`}</PlainButton>
      )}
    </Group>
  );
}
