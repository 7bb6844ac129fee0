import logo from "./logo.png?inline";
import logoMark from "./logoMark.png?inline";

/** The built-in full logo, 429 × 479 pixels, as a data URL. */
export const defaultLogo: string = logo;

/** The built-in small mark, 264 × 258 pixels, as a data URL. */
export const defaultLogoMark: string = logoMark;
