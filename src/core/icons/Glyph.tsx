import { iconPath } from "./iconPaths.ts";

/** An icon inside a text or a button; `n` is its name, `s` its size in pixels. */
export function Glyph({ n, s = 18 }: { n: string; s?: number }) {
  return (
    <svg
      className={n === "fwd" || n === "back" ? "tx-gl tx-turn" : "tx-gl"}
      viewBox="0 0 24 24"
      width={s}
      height={s}
      style={{ inlineSize: s, blockSize: s }}
      fill="none"
      stroke="currentColor"
      strokeWidth={1.9}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      <path d={iconPath(n)} />
    </svg>
  );
}
