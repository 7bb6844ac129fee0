import { readdirSync, readFileSync } from "node:fs";

import { expect, test } from "vitest";

const textsBelow = (folder: string, ending: RegExp) =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .filter((file) => ending.test(file))
    .map((file) => ({ file, text: readFileSync(`${folder}/${file}`, "utf8") }));

/** The selectors below a folder, without what stands in :has() or :not(): that is only asked for. */
const selectorsBelow = (folder: string) =>
  textsBelow(folder, /\.css$/).flatMap(({ file, text }) =>
    [...text.replace(/\/\*[^]*?\*\//g, "").matchAll(/[^{};]+(?=\{)/g)]
      .flatMap(([list]) =>
        list.replace(/:(has|not)\((?:[^()]|\([^()]*\))*\)/g, ":$1").split(/,(?![^(]*\))/),
      )
      .map((selector) => ({ file, selector: selector.trim() })),
  );

const classesIn = (selector: string) => selector.match(/(?<=\.)tx-[\w-]+/g) ?? [];

const look = selectorsBelow("web/look");
const areas = selectorsBelow("src");

test("a class has its look from one place: the common look, or one area", () => {
  const common = new Set(
    look.filter(({ file }) => file !== "print.css").flatMap(({ selector }) => classesIn(selector)),
  );
  const owners = new Map<string, Set<string>>();
  for (const { file, selector } of areas)
    for (const name of classesIn(selector))
      // An area may fit a common control into its own rows, and change it nowhere else.
      if (!common.has(name) || selector === `.${name}`)
        owners.set(name, (owners.get(name) ?? new Set()).add(file));
  expect(owners.size).toBeGreaterThan(200);
  expect([...owners].filter(([name, { size }]) => size > 1 || common.has(name))).toEqual([]);
});

test("every class with a look stands on a screen", () => {
  const code = textsBelow("src", /(?<!\.test)\.tsx?$/)
    .map(({ text }) => text)
    .join("\n");
  const used = new Set(code.match(/\btx-[\w-]+(?:\$\{)?/g));
  const styled = [...look, ...areas].flatMap(({ selector }) => classesIn(selector));
  // Some end in a sign that a template puts there: `tx-age${age}`.
  const isUsed = (name: string) => used.has(name) || used.has(`${name.slice(0, -1)}\${`);
  expect([...new Set(styled)].filter((name) => !isUsed(name))).toEqual([]);
});
