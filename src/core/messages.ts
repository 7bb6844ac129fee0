import { live } from "./live.ts";

/** The one text that the program has for the user; empty when there is none. */
export const message = live("");

/** Replaces the message; it stays until the next one. */
export const showMessage = (text: string) => message.set(text);

/** As a screen asks for it: for so long, or until the next message. */
export const tell = (text: string, durationMs?: number) =>
  durationMs ? showPassing(text, durationMs) : showMessage(text);

let passing: ReturnType<typeof setTimeout> | undefined;

/** A message that goes by itself, unless another took its place. Told again, it stays its whole time again. */
export function showPassing(text: string, durationMs = 3000): void {
  clearTimeout(passing);
  message.set(text);
  passing = setTimeout(() => {
    if (message.get() === text) message.set("");
  }, durationMs);
}
