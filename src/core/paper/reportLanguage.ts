import { langPrefs, type LangPrefs } from "../language/language.ts";
import { translateFor } from "../language/translate.ts";
import type { ReportModel, ReportSection } from "./reportModel.ts";

/** A report in the language of documents, for whatever leaves the program. What the user typed stays as it is. */
export function reportInLanguage(
  report: ReportModel,
  language: LangPrefs["doc"] = langPrefs.doc,
): ReportModel {
  if (language === "ar") return report;
  const say = (text: string) => translateFor(language, text);
  const section = ({ h, head, rows, foot, cols, ...rest }: ReportSection): ReportSection => ({
    ...rest,
    cols,
    h: say(h),
    head: head.map(say),
    rows: rows.map(
      (write) => () =>
        write().map((text, column) => (cols?.[column] === "name" ? text : say(text))),
    ),
    foot: foot?.map(say),
  });
  const { title, sub, secs, notes } = report;
  return { title: say(title), sub: say(sub), secs: secs.map(section), notes: notes.map(say) };
}
