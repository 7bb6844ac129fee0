import { liveOfUser } from "./live.ts";

/** Done is green and goes soon, plain says what is under way, refused is amber and stays: it says what to do. */
export type MessageTone = "done" | "plain" | "refused";

/** What the user is told, and for how long where its tone alone does not say it. */
export interface Told {
  text: string;
  tone: MessageTone;
  forMs?: number | undefined;
}

/** How a screen tells something. A text alone is amber: whoever has better news names it. */
export type Tell = (told: Told | string) => void;

export const good = (text: string, forMs?: number): Told => ({ text, tone: "done", forMs });
export const underWay = (text: string): Told => ({ text, tone: "plain" });
export const refused = (text: string, forMs?: number): Told => ({ text, tone: "refused", forMs });
export const nothingToTell = underWay("");

/** The one text that the program has for the user; empty when there is none. */
export const message = liveOfUser(nothingToTell);

let passing: ReturnType<typeof setTimeout> | undefined;
let toldAt = 0;

/** Replaces the message; "" takes it away. One that passes takes only itself away, never what came after it. */
export const showMessage: Tell = (news) => {
  const told = typeof news === "string" ? refused(news) : news;
  clearTimeout(passing);
  toldAt = Date.now();
  message.set(told.text ? told : nothingToTell);
  const { forMs = shownMs(told) } = told;
  if (forMs)
    passing = setTimeout(() => {
      if (message.get() === told) message.set(nothingToTell);
    }, forMs);
};

/** A long answer is read in peace. */
const shownMs = ({ text, tone }: Told) => (tone === "done" && text.length < 90 ? 4000 : 0);

/** For screens whose every message goes by itself. */
export const showPassing: Tell = (news) => {
  const told = typeof news === "string" ? refused(news) : news;
  showMessage({ ...told, forMs: told.forMs ?? 3000 });
};

/** Another section has opened: what went well before is no news there. What led there just now is. */
export function endPassingMessage(): void {
  if (message.get().tone !== "refused" && Date.now() - toldAt > 500) message.set(nothingToTell);
}

/** The user has done the next thing: what stands from before would speak of another one. */
export function endStandingMessage(): void {
  const told = message.get();
  const isStanding = told.tone === "done" && !(told.forMs ?? shownMs(told));
  if (told.tone === "refused" || isStanding) message.set(nothingToTell);
}
