/*
 * Shows a logo as an img whose address is made from its fields; a background colour is laid behind
 * it with CSS.
 */
import type { Logo } from "../../core/records/studio.ts";
import { hasBackground, logoAddress } from "./logoSvg.ts";

interface LogoPictureProps {
  logo: Logo;
  alt?: string;
  className?: string;
}

export const LogoPicture = ({ logo, alt = "", className = "is-logo" }: LogoPictureProps) => (
  <img
    className={className}
    src={logoAddress(logo)}
    alt={alt}
    style={hasBackground(logo) ? { background: logo.bg } : undefined}
  />
);
