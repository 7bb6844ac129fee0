/** Modules of the digits 0 to 9 in the left half, odd parity. The other two sets follow from it. */
const ean13LCodes =
  "0001101 0011001 0010011 0111101 0100011 0110001 0101111 0111011 0110111 0001011".split(" ");
const rightCodes = ean13LCodes.map((bits) =>
  bits.replace(/./g, (bit) => (bit === "1" ? "0" : "1")),
);
const evenCodes = rightCodes.map((bits) => [...bits].reverse().join(""));

/** The first digit has no bars: it is told by the sets of the next six. */
const ean13ParityPatterns =
  "LLLLLL LLGLGG LLGGLG LLGGGL LGLLGG LGGLLG LGGGLL LGLGLG LGLGGL LGGLGL".split(" ");

export interface Ean13 {
  /** 95 modules, "1" for dark. */
  bits: string;
  /** The 13 digits, the check digit among them. */
  full: string;
}

/** 12 digits get their check digit; with 13 it must be right. Blanks and hyphens between them don't count. */
export function encodeEan13(text: string): Ean13 | null {
  const typed = text.replace(/[\s-]/g, "");
  if (!/^[0-9]{12,13}$/.test(typed)) return null;
  const full = typed.slice(0, 12) + checkDigit(typed);
  if (!full.startsWith(typed)) return null;

  const [first = 0, ...digits] = Array.from(full, Number);
  const left = digits
    .slice(0, 6)
    .map((digit, i) => (ean13ParityPatterns[first]?.[i] === "L" ? ean13LCodes : evenCodes)[digit]);
  const right = digits.slice(6).map((digit) => rightCodes[digit]);
  return { bits: ["101", ...left, "01010", ...right, "101"].join(""), full };
}

function checkDigit(digits: string): number {
  const sum = Array.from(digits.slice(0, 12), Number).reduce(
    (total, digit, i) => total + digit * (i % 2 ? 3 : 1),
    0,
  );
  return (10 - (sum % 10)) % 10;
}
