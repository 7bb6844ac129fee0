/** An element as it stands in a text; `content` is null when the tag closes itself. */
export interface MarkupElement {
  attributes: string;
  content: string | null;
}

/**
 * Finds the elements of a name, with or without a prefix. Sheets of many megabytes are read as text, because a document
 * tree of them would not fit a phone. A missing end tag ends the search: looking on would take time by the square.
 */
export function elementReader(name: string) {
  const opening = new RegExp(`<((?:[\\w.-]+:)?${name})(?=[\\s/>])`, "g");
  return function* read(text: string): Generator<MarkupElement> {
    let at = 0;
    for (;;) {
      opening.lastIndex = at;
      const tag = opening.exec(text);
      if (!tag) return;
      const start = opening.lastIndex;
      const end = tagEnd(text, start);
      if (end < 0) return;
      if (text[end - 1] === "/") {
        at = end + 1;
        yield { attributes: text.slice(start, end - 1), content: null };
        continue;
      }
      const closing = `</${tag[1]}>`;
      const close = text.indexOf(closing, end);
      if (close < 0) return;
      at = close + closing.length;
      yield { attributes: text.slice(start, end), content: text.slice(end + 1, close) };
    }
  };
}

/** A ">" inside quotes belongs to an attribute's value. */
function tagEnd(text: string, from: number): number {
  let quote = "";
  for (let at = from; at < text.length; at++) {
    const char = text.charAt(at);
    if (quote) {
      if (char === quote) quote = "";
    } else if (char === ">") return at;
    else if (char === '"' || char === "'") quote = char;
  }
  return -1;
}

/** Reads an attribute, with or without a prefix, out of a tag's attributes. */
export function attributeReader(name: string) {
  const pattern = new RegExp(`\\s(?:[\\w.-]+:)?${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)')`);
  return (attributes: string): string | undefined => {
    const found = pattern.exec(attributes);
    return found?.[1] ?? found?.[2];
  };
}

const namedEntities: Record<string, string> = { lt: "<", gt: ">", amp: "&", quot: '"', apos: "'" };

/** A reference to no possible character stays as it stands. */
export const decodeEntities = (text: string) =>
  text.replace(
    /&(?:#(\d+)|#x([\da-fA-F]+)|(lt|gt|amp|quot|apos));/g,
    (whole, decimal?: string, hexadecimal?: string, name?: string) => {
      if (name) return namedEntities[name] ?? whole;
      const code = decimal ? Number(decimal) : Number.parseInt(hexadecimal ?? "", 16);
      return code <= 0x10ffff ? String.fromCodePoint(code) : whole;
    },
  );

export const withoutTags = (text: string) => text.replace(/<[^<>]*>/g, "");
