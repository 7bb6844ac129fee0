import { parseSync } from "vite";

import { arabicLetterPattern } from "../src/core/language/arabic.ts";

type Node = { type: string; start: number } & Record<string, unknown>;

// Search rules name single letters; the number of a document is the same in each language.
const mark = /^.{1,2}-$|^.$/;
const noPhrases = /^\W*no phrases\b/i;
// Names in types and comparisons are never shown from there.
const silentTypes = new Set([
  "TSTypeAnnotation",
  "TSTypeAliasDeclaration",
  "TSInterfaceDeclaration",
  "SwitchCase",
]);

/**
 * The Arabic texts that a source file can put on a screen or on paper, with "{}" where a template puts a value
 * and "{name}" where it puts a name.
 * A comment "No phrases: …" leaves out the declaration or property below it: search words, goods, messages in Arabic.
 */
export function shownTexts(file: string, source: string): string[] {
  const { program, comments } = parseSync(file, source);
  const skipped = new Set(
    comments
      .filter(({ value }) => noPhrases.test(value))
      .map(({ end }) => end + source.slice(end).search(/\S/)),
  );
  const texts: string[] = [];
  visit(program as unknown as Node);
  return texts.filter((text) => arabicLetterPattern.test(text) && !mark.test(text));

  function visit(node: Node): void {
    if (node.type !== "Program" && skipped.has(node.start)) return;
    // Names of goods are written as list`…`.
    if (node.type === "TaggedTemplateExpression") return;
    if (silentTypes.has(node.type)) return visitAll(node.consequent);
    if (node.type === "Literal" && typeof node.value === "string") texts.push(node.value.trim());
    if (node.type === "JSXText")
      texts.push((node.value as string).trim().replace(/\s*\n\s*/g, " "));
    if (node.type === "TemplateLiteral") texts.push(templateText(node).trim());
    for (const [name, child] of Object.entries(node))
      if (!isSilentPart(node, name)) visitAll(child);
  }

  function visitAll(child: unknown): void {
    if (Array.isArray(child)) child.forEach(visitAll);
    else if (isNode(child)) visit(child);
  }
}

const isNode = (value: unknown): value is Node =>
  typeof value === "object" && value !== null && "type" in value;

const isNamed = (key: unknown, name: string) => isNode(key) && key.name === name;

/** Names of fields, what is compared with, and the words by which a search finds something. */
const isSilentPart = (node: Node, part: string): boolean =>
  (node.type === "Property" && (part === "key" || isNamed(node.key, "keywords"))) ||
  (node.type === "BinaryExpression" && /^[!=]==?$/.test(String(node.operator)));

function templateText({ quasis, expressions }: Node): string {
  const slots = (expressions as Node[]).map((value) => (isUsersName(value) ? "{name}" : "{}"));
  return (quasis as { value: { cooked: string } }[])
    .map(({ value }, place) => value.cooked + (slots[place] ?? ""))
    .join("");
}

/** `name`, `party.name`, `customerName`: people and goods are called in Arabic. */
const isUsersName = ({ name, property }: Node): boolean =>
  /name$/i.test(String(name ?? (isNode(property) ? property.name : "")));
