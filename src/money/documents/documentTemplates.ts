/** The looks of a printed document, by the key under which the choice is stored. */
export const documentTemplates = [
  { key: "classic", name: "كلاسيكي", description: "الشكل المعتاد بالأخضر والذهبي" },
  { key: "modern", name: "عصري", description: "شريط ملون وجدول مرتب" },
  { key: "formal", name: "رسمي", description: "أبيض وأسود بإطارات، يوفر الحبر" },
  { key: "compact", name: "مدمج", description: "صغير وسريع، مناسب لإيصال" },
  { key: "elegant", name: "أنيق", description: "خط ذهبي جانبي وخطوط خفيفة" },
] as const;

export type DocumentTemplate = (typeof documentTemplates)[number]["key"];

export const documentTemplateKey = "acct.doctpl.v1";

/** A look of another version is shown as the usual one. */
export const knownTemplate = (stored: unknown): DocumentTemplate =>
  documentTemplates.find(({ key }) => key === stored)?.key ?? "classic";
