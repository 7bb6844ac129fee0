/** What a reading says of itself. Its parts stand by themselves, so that each finds its English. */
export function ReadingMessage({ text }: { text: string }) {
  return text.split("\n").map((line, index) => (
    <span key={index} className="tx-message-line">
      {partsOf(line).map((part, place) => (
        <span key={place}>{part}</span>
      ))}
    </span>
  ));
}

const columns = "الأعمدة: ";

const partsOf = (line: string) =>
  line.split(
    line.includes(columns)
      ? /( \| |، |=|(?<=⚠ [^.]*\. )|(?<=الأعمدة: ))/
      : /( \| | \[|\]|(?<=^اتساب [\d,]+ صف: ))/,
  );
