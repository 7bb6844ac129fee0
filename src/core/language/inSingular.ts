const adjectives =
  "A4|damaged|dismissed|duplicate|empty|invoice|missing|more|older|pending|purchase|repeated|sales|stock|stock-take|unfinished";
const nouns =
  "accounts|adjustments|alerts|amounts|batches|bytes|cash boxes|cheques|contacts|copies|costs|customers|days|deals|differences|documents|duplicates|employees|entries|figures|files|findings|hours|ideas|instalments|invoices|items|kinds|labels|lines|minutes|months|movements|names|numbers|operations|pages|parts|payments|photos|records|requests|results|rows|salaries|sections|sheets|shipments|suppliers|tasks|times|transactions|trips|units|users|warehouses";
const countedOne = new RegExp(
  String.raw`(^|[^\d.,/:-])1 ((?:(?:${adjectives}) )?)(${nouns})\b`,
  "g",
);

/** Many an Arabic phrase has one form for all numbers: "1 items" becomes "1 item". */
export const inSingular = (english: string): string =>
  english.replace(
    countedOne,
    (_, before: string, kind: string, things: string) =>
      `${before}1 ${kind}${things
        .replace(/ies$/, "y")
        .replace(/(x|ch)es$/, "$1")
        .replace(/s$/, "")}`,
  );
