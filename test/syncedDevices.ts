import { type App, openApp } from "./walk.ts";

/** One Google account: what a device writes, the other reads. A new password signs all of them out. */
export interface Drive {
  text?: string;
  hasNewPassword?: boolean;
}

/** An installed app. */
export async function openDevice(drive: Drive, stored: Record<string, unknown> = {}) {
  const app = await openApp({ stored });
  await app.context.exposeFunction("askDrive", (operation: string, args: string) => {
    if (drive.hasNewPassword) return { ok: false, err: "signed_out" };
    if (operation === "put") drive.text = (JSON.parse(args) as { text: string }).text;
    if (operation !== "get")
      return { ok: true, signed: operation === "signin", email: "owner@shop.com" };
    return drive.text === undefined
      ? { ok: true, found: false }
      : { ok: true, found: true, text: drive.text };
  });
  await app.context.addInitScript(() => {
    const host = window as unknown as Record<string, (...args: unknown[]) => unknown>;
    host.tabrixDrive = async (operation, args, id) =>
      host.__driveCb!(id, JSON.stringify(await host.askDrive!(operation, args)));
  });
  await app.reload();
  return app;
}

export const button = ({ page }: App, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });

export async function signIn(app: App) {
  await app.go("sync");
  await app.page.getByLabel("Client ID").fill("client.example");
  await app.page.getByLabel("Client secret").fill("invented");
  await button(app, "تسجيل الدخول بجوجل وتفعيل المزامنة").click();
  await app.page.getByText("owner@shop.com").waitFor();
}

/** One more run now instead of waiting for the next; the pill tells when it is over. */
export async function synchronise(app: App) {
  await app.go("sync");
  await button(app, "زامن الآن").click();
  await app.page.getByText(/^متزامن \d\d:\d\d$/).waitFor();
}
