import { Fragment } from "react";

import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";
import type { Pieces } from "./findHit.ts";

interface PieceLineProps {
  pieces: Pieces;
  /** Is underlined where a name holds it. */
  query?: string | undefined;
}

/** A line in text nodes of their own, so that the English interface reads each by itself. */
export const PieceLine = ({ pieces, query = "" }: PieceLineProps) =>
  pieces.map((piece, i) => {
    if (typeof piece === "string") return <Fragment key={i}>{piece}</Fragment>;
    if ("sum" in piece)
      return <Sum key={i} value={formatMoney(piece.sum)} unit={currencySymbol(piece.cur)} />;
    return (
      <bdi key={i} data-nolang="1">
        <Marked text={piece.name} query={query} />
      </bdi>
    );
  });

function Marked({ text, query }: { text: string; query: string }) {
  const found = queryPattern(query)?.exec(text);
  if (!found) return text;
  const end = found.index + found[0].length;
  return (
    <>
      {text.slice(0, found.index)}
      <mark>{found[0]}</mark>
      {text.slice(end)}
    </>
  );
}

// No phrases: forms of one letter.
const alike = ["اأإآ", "يى", "هة"];
const vowels = String.raw`[\u064b-\u065f\u0640]*`;

/** Finds a text as it is searched: whatever forms its letters have, with vowel signs or without. */
function queryPattern(query: string): RegExp | undefined {
  const letters = [...query.trim()].map((letter) => {
    const forms = alike.find((same) => same.includes(letter));
    return forms ? `[${forms}]` : letter.replace(/[^\p{L}\p{N}\s]/u, String.raw`\$&`);
  });
  return letters.length > 0 ? new RegExp(letters.join(vowels), "i") : undefined;
}
