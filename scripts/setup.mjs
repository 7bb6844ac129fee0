// Runs before npm's commands: it may use nothing but Node.
import { execSync } from "node:child_process";
import { statSync } from "node:fs";

const lock = statSync("package-lock.json");
// npm writes this file last, so a broken-off installation is repeated.
const installed = statSync("node_modules/.package-lock.json", { throwIfNoEntry: false });
if (!installed || installed.mtimeMs < lock.mtimeMs)
  execSync("npm ci --no-audit --no-fund", { stdio: "inherit" });
