import { memo, type ReactNode, useState } from "react";

import { findPartyChoices } from "../../core/pickers/findParties.ts";
import type { Party } from "../../core/records/party.ts";
import { LongList } from "../../kit/LongList.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { useRowCount } from "../../kit/useRowCount.ts";

interface PartyListProps {
  items: readonly Party[];
  /** A party's row with its key, and its place among the rows that match. */
  render: (party: Party, index: number) => ReactNode;
}

const searchedFrom = 16;
const firstRows = 50;
const moreRows = 100;

/** Parties row by row: the first fifty, more on demand, and a search by name once they are many. */
export const PartyList = memo(function PartyList({ items, render }: PartyListProps) {
  const [query, setQuery] = useState("");
  const [rows, setRows] = useRowCount(firstRows);
  // A field that has gone with most of the rows searches no more.
  const found = items.length >= searchedFrom ? findPartyChoices(items, query) : items;
  const left = found.length - rows;

  const search = (text: string) => {
    setQuery(text);
    setRows(firstRows);
  };
  return (
    <>
      {items.length >= searchedFrom && (
        <TextField
          label={`بحث بالاسم (${items.length} حساب)`}
          value={query}
          onChange={search}
          placeholder="اكتب جزء من الاسم"
        />
      )}
      {found.length > 0 && <LongList items={found.slice(0, rows)} render={render} />}
      {items.length > 0 && found.length === 0 && <p>مفيش نتيجة.</p>}
      {left > 0 && (
        <PlainButton variant="secondary" wide onClick={() => setRows(rows + moreRows)}>
          {`عرض المزيد (${left} متبقي)`}
        </PlainButton>
      )}
    </>
  );
});
