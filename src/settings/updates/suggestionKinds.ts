/** What a suggestion for the program's development asks for. */
export const suggestionKindLabels = {
  template: "قالب",
  report: "تقرير",
  setting: "إعداد",
  feature: "ميزة جديدة",
};

export type SuggestionKind = keyof typeof suggestionKindLabels;

/** One of an unknown kind asks for a feature. */
export const suggestionKind = (kind: string): SuggestionKind =>
  Object.hasOwn(suggestionKindLabels, kind) ? (kind as SuggestionKind) : "feature";
