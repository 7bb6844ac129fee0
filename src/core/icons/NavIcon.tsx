import { iconPath } from "./iconPaths.ts";

/** The icon of a section in navigation and tiles. */
export function NavIcon({ n }: { n: string }) {
  const strokeWidth = n === "more" ? 3 : 1.8; // its three dots would be too faint
  return (
    <svg
      className="tx-ico"
      viewBox="0 0 24 24"
      width={24}
      height={24}
      fill="none"
      stroke="currentColor"
      style={{ strokeWidth }}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      <path d={iconPath(n)} />
    </svg>
  );
}
