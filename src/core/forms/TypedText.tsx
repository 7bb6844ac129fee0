import { WholeNumbers } from "./WholeNumbers.tsx";

/** What somebody typed: it keeps its language, and its numbers their order. */
export const TypedText = ({ text }: { text: string }) => (
  <span data-nolang="1">
    <WholeNumbers text={text} />
  </span>
);
