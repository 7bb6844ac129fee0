import { Fragment } from "react";

import { classes } from "../../kit/classes.ts";
import { arabicDigit, brittleNumbers } from "../paper/readingOrder.ts";

/** A text in which phones, tax numbers and dates stay whole and in order: among Arabic words their groups change places. */
export function WholeNumbers({ text }: { text: string }) {
  const words = text.split(brittleNumbers);
  const numbers = text.match(brittleNumbers) ?? [];
  return words.map((word, place) => (
    <Fragment key={place}>
      {word}
      {numbers[place] && <WholeNumber text={numbers[place]} />}
    </Fragment>
  ));
}

const WholeNumber = ({ text }: { text: string }) => (
  <bdi className={classes("tx-n", arabicDigit.test(text) && "is-in-order")}>{text}</bdi>
);
