import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

/** What the page and the installed app are called without a business of their own. */
const ourName = "زهرلون";

const htmlSigns: Record<string, string> = { "&": "&amp;", "<": "&lt;" };

/** The browser's tab bears the name of the business before the first screen is drawn. */
export const withBusinessName = (html: string, name: string) =>
  html.replace(
    `<title>${ourName}`,
    () => `<title>${name.replace(/[&<]/g, (sign) => htmlSigns[sign]!)}`,
  );

/** So does the app that a phone or a desktop installs from the built page. */
export function nameInstalledApp(dir: string, name: string): void {
  const file = join(dir, "manifest.webmanifest");
  const manifest = JSON.parse(readFileSync(file, "utf8")) as Record<string, unknown>;
  const named = {
    ...manifest,
    name: String(manifest["name"]).replace(ourName, () => name),
    short_name: name,
  };
  writeFileSync(file, JSON.stringify(named, null, 2));
}
