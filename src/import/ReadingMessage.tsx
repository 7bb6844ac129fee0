/**
 * What a reading says of itself. Its parts stand by themselves, so that each finds its English; what it repeats from the
 * file keeps its language.
 */
export function ReadingMessage({ text }: { text: string }) {
  return text.split("\n").map((line, index) => (
    <span key={index} className="tx-message-line">
      {line.split(saidByFile).map((piece, place) =>
        place % 2 === 1 ? (
          <bdi key={place} data-nolang="1">
            {piece}
          </bdi>
        ) : (
          partsOf(piece, line).map((part, order) => <span key={`${place} ${order}`}>{part}</span>)
        ),
      )}
    </span>
  ));
}

/** The rows that were left out, and the headings in "التاريخ=B (تاريخ الحركة)". */
const saidByFile = /((?<=^اتساب [\d,]+ صف: ).+|(?<==[A-Z]+ \().*?(?=\)(?:، [^=،]+=[A-Z]| \||$)))/;

const partsOf = (piece: string, line: string) =>
  piece.split(
    line.includes("الأعمدة: ")
      ? /( \| |(?<!⚠[^.]*)، |=|(?<=⚠ [^.]*\. )|(?<=الأعمدة: ))/
      : /( \| | \[|\])/,
  );
