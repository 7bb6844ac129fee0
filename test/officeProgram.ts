import { execFileSync, spawnSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, parse } from "node:path";

/** Whether a spreadsheet program is installed. Tests that need one are skipped without it. */
export const hasOffice = spawnSync("soffice", ["--version"]).status === 0;

interface Opening {
  /** How the CSV is written: texts in quotes and whole numbers without one. */
  write?: string;
  /** Works out the formulas of a CSV file, which are texts otherwise. */
  runsFormulas?: boolean;
}

/** Opens files, given as texts by their names, and tells the lines that each shows, as CSV. */
export function openInOffice(
  files: Record<string, string>,
  { write = "44,34,76,1,,1033,true,false", runsFormulas = false }: Opening = {},
): string[][] {
  const folder = mkdtempSync(join(tmpdir(), "office-"));
  const reading = "--infilter=CSV:44,34,76,1,,1033,false,true,false,false,false,0,true";
  try {
    const names = Object.keys(files);
    for (const name of names) writeFileSync(join(folder, name), files[name]!);
    execFileSync(
      "soffice",
      [
        `-env:UserInstallation=file://${folder}/profile`,
        "--headless",
        ...(runsFormulas ? [reading] : []),
        "--convert-to",
        `csv:Text - txt - csv (StarCalc):${write}`,
        "--outdir",
        join(folder, "out"),
        ...names.map((name) => join(folder, name)),
      ],
      // In the machine's own language it might write 1.5 as 1,5.
      { stdio: "ignore", env: { ...process.env, LC_ALL: "C.UTF-8" } },
    );
    return names.map((name) => {
      const written = readFileSync(join(folder, "out", `${parse(name).name}.csv`), "utf8");
      return written
        .replace(/^\ufeff/, "")
        .trimEnd()
        .split("\n");
    });
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}
