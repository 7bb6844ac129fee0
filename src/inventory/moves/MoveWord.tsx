import { isEnglishUi } from "../../core/language/language.ts";

/** The same Arabic word also stands for transport as a cost. */
export const MoveWord = () => <span data-nolang="1">{isEnglishUi ? "Move" : "نقل"}</span>;
