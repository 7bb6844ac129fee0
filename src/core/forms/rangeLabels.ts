import { isEnglishUi } from "../language/language.ts";

/** Names of the two ends of a range. The phrases know "من" as the "of" in "page 1 of 3". */
export const [fromLabel, toLabel] = isEnglishUi ? ["From", "To"] : ["من", "إلى"];
