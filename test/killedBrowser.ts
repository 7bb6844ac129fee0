import { type ChildProcess, spawn } from "node:child_process";
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";

import { type Browser, chromium } from "playwright";

import { chromiumPath } from "../scripts/browser.ts";

/** A device whose browser can be killed like a phone that runs empty, and started again over what it left on the disk. */
export async function openDevice() {
  const profile = await mkdtemp(join(tmpdir(), "books-"));
  let running: ChildProcess | undefined;
  let connection: Browser | undefined;
  const kill = async () => {
    if (!running?.pid) return;
    const gone = new Promise((resolve) => running?.once("exit", resolve));
    // The whole group: tabs and storage run in processes of their own.
    process.kill(-running.pid, "SIGKILL");
    await gone;
    running = undefined;
    await connection?.close().catch(() => undefined);
  };
  return {
    kill,
    /** Starts the browser and opens the page. */
    start: async (address: string) => {
      const flags = ["--headless", "--no-sandbox", "--no-first-run", "--remote-debugging-port=0"];
      running = spawn(chromiumPath(), [...flags, `--user-data-dir=${profile}`, "about:blank"], {
        detached: true,
        stdio: ["ignore", "ignore", "pipe"],
        env: { ...process.env, TZ: "Africa/Cairo" },
      });
      connection = await chromium.connectOverCDP(await debuggingAddress(running));
      const [context] = connection.contexts();
      const page = context!.pages()[0] ?? (await context!.newPage());
      page.setDefaultTimeout(30_000);
      await page.setViewportSize({ width: 1280, height: 800 });
      await page.goto(address);
      return page;
    },
    remove: async () => {
      await kill();
      await rm(profile, { recursive: true, force: true, maxRetries: 5 });
    },
  };
}

const debuggingAddress = ({ stderr }: ChildProcess) =>
  new Promise<string>((resolve, reject) => {
    let said = "";
    stderr?.on("data", (part: Buffer) => {
      said += part.toString();
      const [, address] = /listening on (ws:\S+)/.exec(said) ?? [];
      if (address) resolve(address);
    });
    stderr?.once("end", () => reject(new Error(`the browser did not start: ${said}`)));
  });
