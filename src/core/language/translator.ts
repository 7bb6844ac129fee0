import { ownCurrencies } from "../values/currencies.ts";
import { groupBy } from "../values/groupBy.ts";
import { arabicLetterPattern, hasArabic } from "./arabic.ts";
import { inSingular } from "./inSingular.ts";
import { fillSlots, matchSlots, slotPattern } from "./slotPattern.ts";

const cacheLimit = 6000;
/** A name within an English sentence: set apart, so that it disturbs neither its order nor the search for Arabic. */
const namesApart = /\u2068[^\u2069]*\u2069/g;
const money = /^(-?[\d.,]+ )?(ج|د\.ك)$/;
const pieceEnd = /((?<=[.؟!]) | [•·] )/;
const arabicWords = /[\u0600-\u06FF]+/g;

/** Arabic phrase → English, in the order in which patterns are tried. */
export type Dictionary = ReadonlyMap<string, string>;

const hasArabicWords = (text: string) => arabicLetterPattern.test(text.replace(namesApart, ""));

/**
 * Gives a text wholly in English or exactly as it came: no screen shows half a translation.
 * Names of people and goods stay as written where a phrase says `{name}`.
 * Numbers come out with European digits.
 */
export function createTranslator(dictionary: Dictionary): (text: string) => string {
  const translatePhrase = phraseTranslator(dictionary);
  const answers = new Map<string, string>();

  function translate(text: string): string {
    const core = text.trim();
    const folded = foldDigits(core);
    let english = translatePhrase(folded);
    // Phrases that hold Arabic digits themselves are found only now.
    if (folded !== core && hasArabicWords(english)) english = translatePhrase(core);
    if (hasArabicWords(english)) english = besideCurrencies(folded);
    if (hasArabicWords(english)) english = pieceByPiece(core);
    if (hasArabicWords(english)) return text;
    const start = text.indexOf(core);
    return text.slice(0, start) + inSingular(english) + text.slice(start + core.length);
  }

  /** The user's own currencies have no phrase: like names they stay as written while the words around them turn. */
  function besideCurrencies(text: string): string {
    const found = text.match(ownCurrencies)?.values();
    if (!found) return text;
    // A phrase keeps its slots in order.
    return translatePhrase(text.replace(ownCurrencies, "\uE000")).replace(/\uE000/g, () => {
      const currency = found.next().value ?? "";
      return dictionary.get(currency) ?? `\u2068${currency}\u2069`;
    });
  }

  /** What one rule says of a name may stand before another's advice, or in a list. */
  function pieceByPiece(text: string): string {
    const pieces = text.split(pieceEnd);
    return pieces.length > 1 ? pieces.map(translateText).join("") : text;
  }

  return translateText;

  function translateText(text: string): string {
    if (!text || !hasArabicWords(text)) return text;
    let answer = answers.get(text);
    if (answer === undefined) {
      answer = translate(text);
      if (answers.size > cacheLimit) answers.clear();
      answers.set(text, answer);
    }
    return answer;
  }
}

/** Translates a trimmed text as far as the dictionary goes: as a whole, by a pattern, or phrase by phrase. */
function phraseTranslator(dictionary: Dictionary): (text: string) => string {
  const patternsFor = patternIndex(dictionary);
  const phrasesIn = phraseIndex(dictionary);
  const slotInEnglish = (slot: string, isName: boolean) => {
    const [, amount = "", mark] = money.exec(slot) ?? [];
    if (mark) return amount + (dictionary.get(mark) ?? mark);
    if (!isName || !arabicLetterPattern.test(slot)) return slot;
    // A person's name may hold a comma itself: only what has a phrase among its parts is a list.
    const names = slot.split("، ");
    if (!names.some((name) => dictionary.has(name))) return `\u2068${slot}\u2069`;
    return names.map((name) => dictionary.get(name) ?? `\u2068${name}\u2069`).join(", ");
  };

  return (text) => {
    const whole = dictionary.get(text);
    if (whole !== undefined) return whole;

    for (const pattern of patternsFor(text)) {
      const slots = matchSlots(pattern, text);
      if (slots) return fillSlots(pattern.english, slots, slotInEnglish);
    }

    let work = text;
    for (const { phrase, english } of phrasesIn(text)) {
      work = replaceWholeWords(work, phrase, english);
      if (!arabicLetterPattern.test(work)) break;
    }
    return work;
  };
}

/** The patterns that may match a text, by its first and last character. */
function patternIndex(dictionary: Dictionary) {
  const patterns = [...dictionary]
    .filter(([phrase]) => phrase.includes("{}"))
    .map(([phrase, english]) => slotPattern(phrase, english));
  const byEnds = new Map<string, typeof patterns>();

  return (text: string) => {
    const ends = text.charAt(0) + text.charAt(text.length - 1);
    let found = byEnds.get(ends);
    if (!found) {
      found = patterns.filter(({ pieces }) => {
        const [first = "", last = ""] = [pieces[0], pieces.at(-1)];
        return ends.startsWith(first.charAt(0)) && ends.endsWith(last.slice(-1));
      });
      byEnds.set(ends, found);
    }
    return found;
  };
}

/**
 * The phrases that may stand in a text, longest first. A phrase is only replaced as whole words,
 * so its first Arabic word must be a word of the text: the others need no search.
 */
function phraseIndex(dictionary: Dictionary) {
  const phrases = [...dictionary]
    .filter(([phrase]) => phrase.length > 1 && !phrase.includes("{}"))
    .sort(([a], [b]) => b.length - a.length)
    .map(([phrase, english], rank) => ({ phrase, english, rank }));
  const byWord = groupBy(phrases, ({ phrase }) => phrase.match(arabicWords)?.[0] ?? "");

  return (text: string) =>
    [...new Set(text.match(arabicWords))]
      .flatMap((word) => byWord.get(word) ?? [])
      .sort((a, b) => a.rank - b.rank);
}

function replaceWholeWords(text: string, phrase: string, english: string): string {
  let work = text;
  let at = work.indexOf(phrase);
  while (at >= 0) {
    const end = at + phrase.length;
    const isWhole = !hasArabic(work[at - 1]) && !hasArabic(work[end]);
    if (isWhole) work = work.slice(0, at) + english + work.slice(end);
    at = work.indexOf(phrase, at + (isWhole ? english.length : 1));
  }
  return work;
}

const foldDigits = (text: string): string =>
  text.replace(/[\u0660-\u0669\u066B\u066C]/g, (sign) => {
    if (sign === "\u066B") return ".";
    if (sign === "\u066C") return ",";
    return String(sign.charCodeAt(0) - 0x0660);
  });
