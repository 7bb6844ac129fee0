import { live } from "../../core/live.ts";

/** The one text that the program has for the user; empty when there is none. */
export const message = live("");

/** Replaces the message; it stays until the next one. */
export const showMessage = (text: string) => message.set(text);

/** A message that goes by itself, unless another took its place. */
export function showPassing(text: string, durationMs = 3000): void {
  message.set(text);
  setTimeout(() => {
    if (message.get() === text) message.set("");
  }, durationMs);
}
