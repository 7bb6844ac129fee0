import { localStore } from "../../core/storage/localStore.ts";

/** Keeps the text of the last failure on the device, for whoever helps the user. */
export function recordLastError(text: string): void {
  localStore.set("acct.lasterr.v1", JSON.stringify({ t: Date.now(), m: text.slice(0, 600) }));
}

/** What a window event tells of an error: its message, and where it happened. */
export function errorEventText({
  message,
  filename,
  lineno,
}: Pick<ErrorEvent, "message" | "filename" | "lineno">) {
  return `${message || "error"} @${filename?.split("/").pop() ?? ""}:${lineno}`;
}

/** The message of whatever was thrown, or its text. */
export const messageOf = (thrown: unknown) =>
  (thrown instanceof Error && thrown.message) || String(thrown);

type ErrorListener = (text: string) => void;
let tellShell: ErrorListener | undefined;

/** The shell keeps its own list of errors while it stands. Returns the way to stop. */
export function onProgramError(listener: ErrorListener): () => void {
  tellShell = listener;
  return () => {
    if (tellShell === listener) tellShell = undefined;
  };
}

/** Listens for everything that nobody caught. */
export function captureErrors(): void {
  window.addEventListener("error", (event) => {
    recordLastError(errorEventText(event));
    tellShell?.(event.message || "error");
  });
  window.addEventListener("unhandledrejection", ({ reason }: PromiseRejectionEvent) => {
    recordLastError(`promise: ${messageOf(reason)}`);
    tellShell?.(reason === undefined ? "خطأ" : messageOf(reason));
  });
}
