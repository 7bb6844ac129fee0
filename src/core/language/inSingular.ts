const countedOne =
  /(^|[^\d.,/:-])1 (accounts|alerts|batches|cash boxes|cheques|contacts|copies|customers|days|deals|differences|documents|duplicates|employees|entries|files|findings|hours|instalments|invoices|items|labels|lines|minutes|months|movements|operations|pages|parts|payments|photos|records|requests|rows|salaries|sections|shipments|suppliers|tasks|times|transactions|trips|units|users|warehouses)\b/g;

/** Many an Arabic phrase has one form for all numbers: "1 items" becomes "1 item". */
export const inSingular = (english: string): string =>
  english.replace(
    countedOne,
    (_, before: string, nouns: string) =>
      `${before}1 ${nouns
        .replace(/ies$/, "y")
        .replace(/(x|ch)es$/, "$1")
        .replace(/s$/, "")}`,
  );
