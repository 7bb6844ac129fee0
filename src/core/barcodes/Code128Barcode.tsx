import { encodeCode128 } from "./encodeCode128.ts";

const quietZone = 10;

/** The barcode of a text, as wide as its place; a text that has none shows as it is, in red. */
export function Code128Barcode({ text }: { text: string }) {
  const widths = encodeCode128(text);
  if (!widths) return <span className="lbl-bad">{text}</span>;

  const bars = [];
  let x = quietZone;
  for (const [index, width] of widths.entries()) {
    if (index % 2 === 0) bars.push(<rect key={x} x={x} y={0} width={width} height={50} />);
    x += width;
  }
  return (
    <svg
      className="lbl-bc"
      viewBox={`0 0 ${x + quietZone} 50`}
      preserveAspectRatio="none"
      aria-hidden="true"
    >
      {bars}
    </svg>
  );
}
