import { StrictMode } from "react";
import { createRoot } from "react-dom/client";

/** Everything that must happen before the first drawing, in its fixed order, and then the drawing. */
export function startApp(): void {
  createRoot(document.getElementById("root")!).render(<StrictMode>جاري التحميل…</StrictMode>);
}
