import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { netOf } from "../balanceCheck.ts";
import { rowKey } from "../knownRows.ts";
import { statementDoubt } from "../ownName.ts";
import { byDay } from "./goesOn.ts";
import type { Placed } from "./placeReading.ts";
import type { Accounts, Grouping, PreviewGroup } from "./previewGroup.ts";

/** A group, and what is known of its files. */
export interface Draft {
  group: PreviewGroup;
  files: readonly Placed[];
  /** It goes on in its cash box without a question. */
  isSure?: boolean;
}

const importedNames = { led: "حساب مستورد", cash: "حساب مستورد", stk: "أصناف مستوردة" };

/** The readings of one future account. */
export function joinReadings(
  files: readonly Placed[],
  { mode, name }: Grouping,
  { business }: Accounts,
): Draft {
  const { reading: first, proposal, key } = files[0]!;
  const readings = files.map(({ reading }) => reading);
  const sources = [...groupBy(readings, ({ scan, id }) => scan ?? id).values()];
  const { kind, cur, isCurrencyRead = false } = first;
  // The earliest file begins the account: the balances that the others begin with hold its lines already.
  const { opening: beginning } = [...readings].sort(byDay)[0]!;
  const laterOpenings = sources.flatMap(([{ opening } = first]) =>
    opening && opening !== beginning ? [leftOpening(opening, kind, cur)] : [],
  );
  const isGuess = readings.some((read) => read.isGuess);
  const group: PreviewGroup = {
    key,
    kind,
    name: mode === "one" ? name.trim() || importedNames[kind] : first.name,
    pid: proposal.id,
    doubtful: proposal.isClear ? "" : proposal.id,
    cur,
    isCurrencyRead,
    sup: false,
    use: !isGuess && files.every((file) => file.proposal.isClear),
    ...joinRows(
      sources.map((source) => source.flatMap(({ rows }) => rows)),
      kind,
    ),
    opening: beginning,
    ids: readings.map(({ id }) => id),
    from: sources.length,
    fl: [...new Set(readings.map(({ file }) => file))],
    isGuess,
    info: joinInfo([...readings.map(({ msg }) => msg), ...laterOpenings]),
    // A bank names us too, but writes what came in and went out as we do.
    warnings: readings.flatMap(
      (read) =>
        (kind === "led" ? statementDoubt(read, business, proposal.id === "new") : read.doubt) ?? [],
    ),
  };
  return { group, files };
}

/** Two files of one account often share a month: of equal lines as many stay as one file has. */
function joinRows(sources: readonly (readonly ImportRow[])[], kind: ImportKind) {
  const rows: ImportRow[] = [];
  const held = new Map<string, number>();
  let dup = 0;
  for (const source of sources) {
    const own = new Map<string, number>();
    for (const row of source) {
      const key = rowKey(row);
      const count = (own.get(key) ?? 0) + 1;
      own.set(key, count);
      if (kind !== "stk" && count <= (held.get(key) ?? 0)) dup++;
      else rows.push(row);
    }
    for (const [key, count] of own) held.set(key, Math.max(count, held.get(key) ?? 0));
  }
  return { rows, dup };
}

const leftOpening = (opening: ImportRow, kind: ImportKind, cur: string) =>
  `رصيد سابق ${moneyText(netOf(opening, kind), cur)} ما اتضافش، لأن الملفات اللي قبله معاه`;

const longestInfo = 400;

const joinInfo = (texts: readonly string[]) =>
  texts.reduce((info, text) => {
    if (!text || info.length >= longestInfo || info.includes(text)) return info;
    return info ? `${info}\n${text}` : text;
  }, "");
