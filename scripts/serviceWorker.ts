import { createHash } from "node:crypto";
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

const source = "web/serviceWorker.js";
/** What the first screen needs; the other fonts and the readers of files are kept once they were used. */
const shell =
  /^(index\.js|later-.*\.js|english\.js|style\.css|drugs\.js|manifest\.webmanifest|icon-192\.png)$/;
const firstFonts = /^(fonts\.css|ibm-plex-sans-arabic-.*\.woff2)$/;

/** Puts the service worker beside the built page. Its version follows from the files, so that a new build is a new worker. */
export function writeServiceWorker(dir: string): void {
  const files = [
    ...readdirSync(dir).filter((name) => shell.test(name)),
    ...readdirSync(join(dir, "fonts"))
      .filter((name) => firstFonts.test(name))
      .map((name) => `fonts/${name}`),
  ].sort();
  const hash = createHash("sha256");
  for (const file of ["index.html", ...files]) hash.update(readFileSync(join(dir, file)));
  const text = readFileSync(source, "utf8")
    .replace('"VERSION"', JSON.stringify(hash.digest("hex").slice(0, 12)))
    .replace('["FILES"]', JSON.stringify(["./", ...files.map((file) => `./${file}`)]));
  writeFileSync(join(dir, "sw.js"), text);
}
