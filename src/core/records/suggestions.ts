import type { Sample } from "./complete.ts";

/** Ideas of the AI for the program's development, and what the user thinks of them. Newest first. */
export interface DevSuggestions {
  items: DevSuggestion[];
  /** What the user asked for last. */
  note: string;
}

export interface DevSuggestion {
  id: string;
  t: string;
  why: string;
  /** What it asks for; `suggestionKindLabels` names the kinds. */
  k: string;
  /** When it arrived, ms. */
  at: number;
  /** "new" waits, "ok" is approved, "no" is dismissed and never offered again. */
  s: string;
}

export const suggestionsSample = {
  items: [{ id: "", t: "", why: "", k: "feature", at: 0, s: "new" }],
  note: "",
} as const satisfies Sample<DevSuggestions>;
