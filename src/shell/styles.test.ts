import { readdirSync, readFileSync } from "node:fs";

import { expect, test } from "vitest";

const styleFiles = ["src", "web/look"].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .filter((file) => file.endsWith(".css") && !file.endsWith("print.css"))
    .map((file) => `${folder}/${file}`),
);

test("an area's styles change no class of the look or of another area", () => {
  const owners = new Map<string, Set<string>>();
  for (const file of styleFiles) {
    const folder = file.replace(/[^/\\]+$/, "");
    for (const [, name = ""] of readFileSync(file, "utf8").matchAll(/^\s*\.(tx-[\w-]+)\s*[{,]/gm))
      owners.set(name, (owners.get(name) ?? new Set()).add(folder));
  }
  expect(owners.size).toBeGreaterThan(300);
  expect([...owners].filter(([, folders]) => folders.size > 1)).toEqual([]);
});
