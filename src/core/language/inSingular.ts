const countedOne =
  /(^|[^\d.,/:-])1 (accounts|cash boxes|contacts|customers|days|deals|documents|entries|files|findings|hours|instalments|invoices|items|minutes|movements|payments|records|rows|sections|suppliers|times|transactions|warehouses)\b/g;

/** Many an Arabic phrase has one form for all numbers: "1 items" becomes "1 item". */
export const inSingular = (english: string): string =>
  english.replace(
    countedOne,
    (_, before: string, nouns: string) =>
      `${before}1 ${nouns.replace(/ies$/, "y").replace(/xes$/, "x").replace(/s$/, "")}`,
  );
