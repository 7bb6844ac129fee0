import { Fragment } from "react";

import { brittleNumbers } from "../paper/readingOrder.ts";

/** A text in which phones, tax numbers and dates stay whole and in order: among Arabic words their groups change places. */
export function WholeNumbers({ text }: { text: string }) {
  const words = text.split(brittleNumbers);
  const numbers = text.match(brittleNumbers) ?? [];
  return words.map((word, place) => (
    <Fragment key={place}>
      {word}
      {numbers[place] && <bdi className="tx-n">{numbers[place]}</bdi>}
    </Fragment>
  ));
}
