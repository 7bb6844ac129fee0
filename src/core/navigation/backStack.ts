/** One step of the back button: a section to return to, a dialog or panel to close. */
export interface BackEntry {
  close: () => void;
  /** Closed from the screen while its history entry had to stay: that is stepped over. */
  dead?: boolean;
}

interface BackStackHost {
  history: Pick<History, "pushState" | "go">;
  /** The phone's app asks twice and then leaves; in a browser the page is simply left. */
  exit?: (() => void) | undefined;
  /** Tells the user that a second press leaves. */
  hint?: () => void;
}

const exitWindowMs = 2500;

/**
 * Every step is an entry of the page's own history, so the phone's button, the browser's and ours are one thing.
 *
 * A panel that closes by itself leaves a spare history entry. Going back takes the browser a moment, so the step
 * waits a turn: a panel that opens in that turn takes the entry over, and one that opens later waits for the step.
 */
export class BackStack {
  private entries: BackEntry[] = [];
  private spare = 0;
  private isSettling = false;
  private waiting = 0;
  private lastExitPress = 0;
  private hasBase = false;
  private isHistoryClosed = false;
  private listeners = new Set<() => void>();
  private host: BackStackHost;

  constructor(host: BackStackHost) {
    this.host = host;
  }

  /** How many things a back press could close. */
  depth = () => this.entries.filter(({ dead }) => !dead).length;

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /** A new shell has nothing to go back to: entries of the one before would call what is gone. */
  start(host: Omit<BackStackHost, "history">): void {
    Object.assign(this.host, host);
    for (const entry of this.entries) entry.dead = true;
    if (this.host.exit && !this.hasBase) this.pushBase();
    this.changed();
  }

  push(close: () => void): BackEntry {
    const entry: BackEntry = { close };
    this.entries.push(entry);
    if (this.spare > 0) this.spare--;
    else if (this.isSettling) this.waiting++;
    else this.pushState(1);
    this.changed();
    return entry;
  }

  remove(entry: BackEntry): void {
    const place = this.entries.indexOf(entry);
    if (place < 0 || entry.dead) return;
    if (place < this.entries.length - 1) {
      entry.dead = true;
    } else {
      this.entries.pop();
      if (this.waiting > 0) this.waiting--;
      else if (this.spare++ === 0) setTimeout(() => this.dropSpare());
    }
    this.changed();
  }

  /**
   * What stands open gives way to something new. It is closed without a step back, with which the browser would lead
   * the page to the place that was left for it.
   */
  goOn(): void {
    const entry = this.entries.at(-1);
    if (entry) entry.dead = true;
    this.changed();
  }

  /** The header's button: closes one thing and never leaves the page. */
  back(): void {
    if (this.depth() > 0) this.step(1);
  }

  /** The page's history went back. */
  handleBack(): void {
    if (this.isSettling) {
      this.isSettling = false;
      for (; this.waiting > 0; this.waiting--) this.pushState(1);
      return this.dropSpare();
    }
    const entry = this.entries.pop();
    if (!entry) return this.leave();
    if (entry.dead) return this.step(1);
    entry.close();
    this.changed();
  }

  private dropSpare(): void {
    if (this.spare === 0 || this.isSettling) return;
    this.isSettling = true;
    this.step(this.spare);
    this.spare = 0;
  }

  private leave(): void {
    const { exit, hint } = this.host;
    if (!exit) return;
    // First of all: when the app refuses to close, there is still an entry to stand on.
    this.pushBase();
    if (Date.now() - this.lastExitPress < exitWindowMs) return exit();
    this.lastExitPress = Date.now();
    hint?.();
  }

  private pushBase(): void {
    this.hasBase = true;
    this.pushState(0);
  }

  private pushState(tx: 0 | 1): void {
    try {
      this.host.history.pushState({ tx }, "");
    } catch {
      // Some hosts forbid it: then our own buttons work without a history.
      this.isHistoryClosed = true;
    }
  }

  private step(count: number): void {
    if (this.isHistoryClosed) setTimeout(() => this.handleBack());
    else this.host.history.go(-count);
  }

  private changed(): void {
    for (const listener of this.listeners) listener();
  }
}

/** The page's own stack; the shell starts it and hands it the history's events. */
export const backStack = new BackStack({ history: globalThis.history });
