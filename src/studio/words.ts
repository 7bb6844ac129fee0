import { isEnglishUi } from "../core/language/language.ts";

// Their Arabic has another meaning elsewhere: look, bold, copy.
export const shapeTitle = isEnglishUi ? "Shape" : "الشكل";
export const heavyFont = isEnglishUi ? "Heavy" : "عريض";
export const naskhFont = isEnglishUi ? "Naskh" : "نسخ";
