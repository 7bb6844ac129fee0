import { execSync, spawnSync } from "node:child_process";

/** The Chromium that the tests drive; as root on Debian a missing one is installed. */
export function chromiumPath(): string {
  if (!findChromium() && process.getuid?.() === 0) {
    console.log("Installing Chromium for the tests …");
    const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
    const install = "apt-get install -y --no-install-recommends chromium";
    execSync(`apt-get update && ${install}`, { env, stdio: ["ignore", "ignore", "inherit"] });
  }
  const found = findChromium();
  if (found) return found;
  throw new Error("The tests need Chromium: on the PATH, or its path in CHROMIUM.");
}

function findChromium(): string {
  const search = "command -v chromium || command -v google-chrome";
  return process.env.CHROMIUM || spawnSync(search, { shell: true, encoding: "utf8" }).stdout.trim();
}
