// 608.57 + 350.58 is 959.1500000000001 to the machine. Whoever adds prices means 959.15: what lies behind the fifteenth
// digit is noise, and no comparison, difference or rounding may rest on it.

export const isSameNumber = (a: number, b: number) =>
  a === b || (isNear(a - b, a) && Number(a.toPrecision(15)) === Number(b.toPrecision(15)));

/** The sum; 0 where only noise is left of it. */
export function addNumbers(a: number, b: number): number {
  const sum = a + b;
  return sum !== 0 && isNear(sum, a) && isSameNumber(a, -b) ? 0 : sum;
}

/** Spares most numbers the slower comparison by digits. */
const isNear = (difference: number, number: number) =>
  Math.abs(difference) <= Math.abs(number) * 1e-14;

/** Halves go up: 2.5 is 3, -2.5 is -2. Negative digits round to tens and hundreds. */
export function roundDigits(number: number, digits: number): number {
  const factor = 10 ** digits;
  return Math.round(Number((number * factor).toPrecision(15))) / factor + 0;
}

/** As a text of its own: the number with the digits that count. */
export const numberText = (number: number) => String(Number(number.toPrecision(15)));
