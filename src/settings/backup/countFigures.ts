import { isEnglishUi } from "../../core/language/language.ts";
import type { BackupCounts } from "../../core/records/backup.ts";
import { formatCount } from "../../core/values/numbers.ts";

// Alone each of these words means a single one on other screens: English needs its own plural here.
const english: Readonly<Record<string, string>> = {
  حساب: "Accounts",
  حركة: "Entries",
  صنف: "Items",
  فاتورة: "Invoices",
  "فاتورة/سند": "Documents",
};

/** What a copy holds, as figures with their names. */
export const countFigures = ({ acc, mov, inv, doc }: BackupCounts, documents: string) =>
  Object.entries({ حساب: acc, حركة: mov, صنف: inv, [documents]: doc }).map(([label, count]) => ({
    label: isEnglishUi ? (english[label] ?? label) : label,
    value: formatCount(count),
  }));
