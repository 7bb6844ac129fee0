import type { PaperKind } from "./captureEntries.ts";

export const paperKinds: { value: PaperKind; label: string }[] = [
  { value: "inv", label: "فاتورة" },
  { value: "out", label: "سند صرف بضاعة" },
];
