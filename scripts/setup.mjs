// Runs before npm's commands: it may use nothing but Node.
import { execSync } from "node:child_process";
import { lstatSync, statSync } from "node:fs";

const lock = statSync("package-lock.json");
// npm writes this file last, so a broken-off installation is repeated.
const installed = statSync("node_modules/.package-lock.json", { throwIfNoEntry: false });
// A linked folder belongs to another copy of the project: npm would empty it there.
const isLink = lstatSync("node_modules", { throwIfNoEntry: false })?.isSymbolicLink();
if (!isLink && (!installed || installed.mtimeMs < lock.mtimeMs))
  // Where NODE_ENV says production, npm would leave out all that builds and tests.
  execSync("npm ci --include=dev --no-audit --no-fund", { stdio: "inherit" });
