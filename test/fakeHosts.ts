/** A host that writes down what the page asks of it. */
export interface FakeHost {
  /** Every call in order: the function's name, then its arguments. */
  calls: unknown[][];
  /** Sends a late answer to the callback id of a recorded call. */
  reply: (callbackId: string, answer: unknown) => void;
  /** Makes the page a plain browser again. */
  remove: () => void;
}

export interface FakeHostOptions {
  kind: "android" | "desktop";
  /**
   * What the host answers, by function ("save", "tabrixOpen") or by drive and update operation ("signin"): a value, or
   * a function of the call's arguments, which may throw. Without a row the host stays silent; null takes a function away.
   */
  answers?: Record<string, unknown>;
}

/**
 * Gives the page a phone's or a desktop's native functions. It stands on its own, so a walk can hand it to a real page:
 * `await page.addInitScript(fakeHost, { kind: "android" })`, then `page.evaluate(() => fakeHost.calls)`.
 */
export function fakeHost({ kind, answers = {} }: FakeHostOptions): FakeHost {
  const page = globalThis as unknown as Record<string, unknown>;
  const isPhone = kind === "android";
  const home: Record<string, unknown> = isPhone ? {} : page;
  const names = isPhone
    ? "save share print open openLink drive upd voice setAlarms alarmStatus testAlarm exit"
    : "tabrixSave tabrixOpen tabrixAuto tabrixExport tabrixDrive tabrixUpd";
  const hasOperations = /drive|upd/i;

  const calls: unknown[][] = [];
  const asText = (answer: unknown) =>
    typeof answer === "string" ? answer : JSON.stringify(answer);
  const reply = (callbackId: unknown, answer: unknown) =>
    (page.__driveCb as (id: unknown, text: string) => void)(callbackId, asText(answer));

  for (const name of names.split(" ")) {
    if (answers[name] === null) continue;
    home[name] = (...args: unknown[]) => {
      calls.push([name, ...args]);
      const row = answers[hasOperations.test(name) ? String(args[0]) : name];
      const answer: unknown = typeof row === "function" ? row(...args) : row;
      const answersLater = hasOperations.test(name) || name === "open" || name === "voice";
      if (!answersLater) return isPhone ? answer : Promise.resolve(answer);
      if (answer === undefined) return undefined;
      if (name === "voice")
        setTimeout(() => (page.__voiceCb as (text: string) => void)(asText(answer)));
      else setTimeout(() => reply(args.at(-1), answer));
      return undefined;
    };
  }
  if (isPhone) page.tabrixAndroid = home;

  const remove = () => {
    for (const name of isPhone ? ["tabrixAndroid"] : names.split(" ")) delete page[name];
  };
  const host = { calls, reply, remove };
  page.fakeHost = host;
  return host;
}
