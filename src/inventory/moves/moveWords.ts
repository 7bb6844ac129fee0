import { isEnglishUi } from "../../core/language/language.ts";

/** «حركة» is an entry of an account but a movement of stock, and a phrase has one English. */
export const moveWords = isEnglishUi
  ? { add: "New movement", kind: "Movement type", save: "Add movement", edit: "Edit movement" }
  : { add: "حركة جديدة", kind: "نوع الحركة", save: "إضافة الحركة", edit: "تعديل الحركة" };
