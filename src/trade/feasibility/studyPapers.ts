/*
 * Turns computed studies into papers to share: a spreadsheet and a PDF of one study, and a PDF
 * that compares saved ones. studyTables gathers the tables once, and studySheet and studyDocument
 * lay the same tables out as rows or as print blocks, so a change to the content belongs there.
 * Both PDFs go through inPaperLanguage before they are shared, and the outcome is reported through
 * onMsg.
 */
import { appDisplayName } from "../../core/appInfo.ts";
import { companyLine } from "../../core/forms/company.ts";
import { langPrefs } from "../../core/language/language.ts";
import { translateFor } from "../../core/language/translate.ts";
import type { Tell } from "../../core/messages.ts";
import type { Cell } from "../../core/paper/csv.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import type { PrintBlock, PrintDocument } from "../../core/paper/printDocument.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import {
  capacityLabel,
  computeFeasibility,
  type FeasibilityResult,
  monthlyNetLabel,
  paybackLabel,
  yearlyNetLabel,
} from "./computeFeasibility.ts";
import { findProjectIdea } from "./projectIdeas.ts";
import { feasibilityFiguresDate } from "./publishedFigures.ts";
import { kpiValue, type SensitivityResult } from "./sensitivity.ts";
import {
  type FeasibilityStudy,
  parseStudyNumber,
  type SavedFeasibilityStudy,
  studyMark,
  studyName,
} from "./study.ts";

export const feasibilityDisclaimer =
  "الأرقام دي من مصادر منشورة بتواريخها (مذكورة تحت كل رقم) أو محسوبة منها، وبتتغير بسرعة. راجعها مع مختص وعروض أسعار حقيقية في منطقتك قبل أي التزام مالي. الدراسة دي مش بديل لدراسة جدوى معتمدة.";

/** A part of the study as both files hold it. */
interface StudyTable {
  title: string;
  /**
   * Where it is missing, the spreadsheet writes no heading row and the PDF puts in a general one.
   */
  head?: string[];
  /**
   * All rows of a table need the same number of cells, because the PDF takes its column widths
   * from the first row.
   */
  rows: string[][];
  /** Lines under the table. */
  notes?: string[];
}

/**
 * For dates inside the papers; file names keep the dashes, as a slash would separate folders.
 */
const today = () => todayDashed().replaceAll("-", "/");

/**
 * Collects the tables in the order in which both papers show them. The two sensitivity tables are
 * added only if an analysis is passed in. Tables may be built empty here, since the last step
 * drops them.
 */
function studyTables(result: FeasibilityResult, sensitivity?: SensitivityResult): StudyTable[] {
  const { kpis, secs, ref, todo, srcs } = result;
  const tables: StudyTable[] = [
    { title: "الملخص", rows: kpis.map((kpi) => [...kpi]) },
    ...secs.map(({ t, rows }) => ({
      title: t,
      head: ["البند", "القيمة", "ملاحظة"],
      rows: rows.map((row) => [...row]),
    })),
  ];
  if (sensitivity) {
    const { pct, netL, scen, rows } = sensitivity;
    tables.push(
      {
        title: `سيناريوهات (تغيير ${pct}% على الإيراد والتكاليف)`,
        head: ["السيناريو", netL, paybackLabel],
        rows: scen.map(({ n, net, pb }) => [n, net, pb]),
      },
      {
        title: `حساسية ${netL} لكل رقم (±${pct}%)`,
        head: ["الرقم", "لو قل", "لو زاد"],
        rows: rows.map(({ l, lo, hi }) => [l, lo, hi]),
        notes: ["محسوبة من نفس أرقام الدراسة بنسبة اخترتها انت، مش توقع للسوق."],
      },
    );
  }
  // An idea without published figures has no ref; its table then ends up with neither rows nor
  // notes and is dropped below.
  tables.push(
    {
      title: "أرقام منشورة لنوع المشروع",
      head: ["البند", "القيمة", "المصدر", "التاريخ"],
      rows: (ref?.r ?? []).map((row) => [...row]),
      notes: ref && ref.g.length > 0 ? [`غير متاح: ${ref.g.join(" - ")}`] : [],
    },
    { title: "مطلوب أو غير متاح", rows: todo.map((text) => [text]) },
    {
      title: "الافتراضات ومصادرها",
      head: ["الافتراض", "القيمة", "المصدر", "تاريخ المصدر"],
      rows: srcs.map(({ l, v, s, d }) => [l, v, s, d]),
    },
  );
  // Notes alone are enough to keep a table: with no published rows but two known gaps, the count
  // is 0 + 1 and the line naming the gaps still appears.
  return tables.filter(({ rows, notes = [] }) => rows.length + notes.length > 0);
}

/**
 * Each inner array is one row of the sheet and an empty one is a blank line. Optional parts are
 * spread from an empty list when absent, so they leave no gap. A table that has only notes loses
 * its title and heading, but its notes are still written.
 */
export function studySheet(
  study: FeasibilityStudy,
  result: FeasibilityResult,
  sensitivity?: SensitivityResult,
): Cell[][] {
  const company = companyLine();
  return [
    [appDisplayName],
    ...(company ? [[company]] : []),
    ["دراسة جدوى أولية"],
    [
      studyName(study),
      `رأس المال: ${formatMoney(result.C)} ${studyMark(study)}`,
      `آخر تحقق من الأرقام: ${feasibilityFiguresDate}`,
      `التاريخ: ${today()}`,
    ],
    [],
    [`تنبيه: ${feasibilityDisclaimer}`],
    ...(result.warn ? [[`تحذير: ${result.warn}`]] : []),
    [],
    ...studyTables(result, sensitivity).flatMap(({ title, head, rows, notes = [] }) => [
      ...(rows.length > 0 ? [[title], ...(head ? [head] : []), ...rows] : []),
      ...notes.map((note) => [note]),
      [],
    ]),
  ];
}

type ShareStudy = (
  study: FeasibilityStudy,
  result: FeasibilityResult,
  onMsg: Tell,
  sensitivity?: SensitivityResult,
) => Promise<void>;

/**
 * Ends in .pdf; the spreadsheet export swaps the ending.
 */
const studyFileName = (study: FeasibilityStudy) =>
  pdfFileName("دراسة-جدوى", studyName(study), todayDashed());

export const exportFeasibilitySpreadsheet: ShareStudy = async (study, result, onMsg, sens) => {
  // Anchored to the end, so a ".pdf" inside the study's own name stays.
  const fileName = studyFileName(study).replace(/\.pdf$/, ".xls");
  const status = await shareExcel(fileName, "دراسة جدوى", studySheet(study, result, sens));
  // A status without text has nothing to show, so the user gets no message.
  if (status.text) onMsg(status);
};

/** Of the width, by how many columns there are. */
const columnShares = [[1], [1], [0.55, 0.45], [0.4, 0.3, 0.3], [0.22, 0.2, 0.42, 0.16]];

/**
 * Builds the paper in its source wording; inPaperLanguage translates it afterwards. Column widths
 * are looked up by the number of cells in the first row: three cells take 0.4, 0.3 and 0.3 of the
 * width. A table with more than four columns needs a new entry in columnShares. Without a heading,
 * two cells get the titles for item and value, as in the summary, and one cell gets the first
 * alone.
 */
export const studyDocument = (
  study: FeasibilityStudy,
  result: FeasibilityResult,
  sensitivity?: SensitivityResult,
): PrintDocument => ({
  title: "دراسة جدوى أولية",
  meta: [
    `رأس المال: ${formatMoney(result.C)} ${studyMark(study)} · ${studyName(study)}`,
    `آخر تحقق من الأرقام: ${feasibilityFiguresDate}`,
    `التاريخ: ${today()}`,
  ],
  blocks: [
    { k: "text", s: feasibilityDisclaimer },
    ...(result.warn ? [{ k: "text" as const, s: `تحذير: ${result.warn}` }] : []),
    ...studyTables(result, sensitivity).flatMap(
      ({ title, head, rows, notes = [] }): PrintBlock[] => [
        ...(rows.length > 0
          ? [
              {
                k: "table" as const,
                title,
                head: head ?? (rows[0]!.length === 2 ? ["البند", "القيمة"] : ["البند"]),
                rows,
                tc: 0,
                w: columnShares[rows[0]!.length]!,
              },
            ]
          : []),
        ...notes.map((s) => ({ k: "text" as const, s })),
      ],
    ),
  ],
});

/** The texts of a paper in the language of documents; one column may hold typed names. */
export function inPaperLanguage(
  document: PrintDocument,
  names?: number,
  lg = langPrefs.doc,
): PrintDocument {
  // Looks up whole texts, so a sentence must reach this point in the same wording that the
  // translations use.
  const say = (text: string) => translateFor(lg, text);
  const blocks = document.blocks.map((block): PrintBlock => {
    if (block.k === "text") return { ...block, s: say(block.s) };
    // Other kinds of block pass through untranslated.
    if (block.k !== "table") return block;
    // The column of typed names is left alone, so that a study named like a known phrase keeps the
    // name its owner gave it. Without names, no column is spared.
    const rows = block.rows.map((row) => row.map((text, at) => (at === names ? text : say(text))));
    // By itself the letter is the afternoon.
    const head = block.head.map((text) => (lg === "en" && text === "م" ? "#" : say(text)));
    return { ...block, title: say(block.title ?? ""), head, rows };
  });
  // Returns a new document and leaves the given one unchanged. lg is set with it, so the paper
  // carries the language its texts are in.
  return { ...document, lg, title: say(document.title), meta: document.meta.map(say), blocks };
}

/**
 * The title passed on is the translated one, while the file name is built from the study itself.
 */
export const shareFeasibilityPdf: ShareStudy = async (study, result, onMsg, sensitivity) => {
  const document = inPaperLanguage(studyDocument(study, result, sensitivity));
  onMsg(await shareDocumentPdf(document, studyFileName(study), document.title));
};

/**
 * Saved studies hold only what was typed, so each is computed again here with the published
 * figures of today. A paper made later can therefore show other results for the same study.
 */
export function studiesComparison(saved: readonly SavedFeasibilityStudy[]): PrintDocument {
  const rows = saved.map(({ name, i: study }, place) => {
    const result = computeFeasibility(study);
    // The yearly net is preferred and the monthly one is the fallback. The suffix says which it
    // is, since one column may hold both kinds.
    const yearly = kpiValue(result, yearlyNetLabel);
    const monthly = kpiValue(result, monthlyNetLabel);
    // Eight cells, in the order of head and w below; a new column has to be added in all three
    // places. The name must stay at index 1, which compareStudiesPdf passes on as the column not
    // to translate.
    return [
      String(place + 1),
      name,
      findProjectIdea(study.typ).n,
      savedCapital(study),
      kpiValue(result, capacityLabel) ?? "-",
      yearly ? `${yearly} /سنة` : monthly ? `${monthly} /شهر` : "-",
      kpiValue(result, paybackLabel) ?? "-",
      String(result?.todo.length ?? 0),
    ];
  });
  const notes = [
    "كل رقم ناتج من الأرقام المرجعية المسجلة (بمصدرها وتاريخها) ومن أرقام صاحب الدراسة.",
    "عمود ناقص: عدد الأرقام اللي لسه محتاجة تتكتب عشان النتيجة تكتمل.",
    "الدراسة تقدير للمقارنة وليست ضمانًا للربح.",
    "الدراسات بعملات مختلفة مش قابلة للمقارنة المباشرة.",
  ];
  // The widths in w are shares of the page and add up to 1.
  return {
    title: "مقارنة دراسات الجدوى",
    meta: [`عدد الدراسات: ${saved.length}`, `التاريخ: ${today()}`],
    blocks: [
      {
        k: "table",
        title: "الدراسات المحفوظة جنب بعض",
        head: ["م", "الدراسة", "النوع", "رأس المال", "الطاقة", "الصافي", "الاسترداد", "ناقص"],
        w: [0.05, 0.17, 0.13, 0.15, 0.1, 0.22, 0.11, 0.07],
        rows,
      },
      ...notes.map((s) => ({ k: "text" as const, s })),
    ],
  };
}

/**
 * A capital without a number shows as 0, because NaN falls through to it.
 */
export const savedCapital = (study: FeasibilityStudy) =>
  `${formatMoney(parseStudyNumber(study.cap) || 0)} ${studyMark(study)}`;

export async function compareStudiesPdf(
  saved: readonly SavedFeasibilityStudy[],
  onMsg: Tell,
): Promise<void> {
  // Column 1 holds the study names, counted from 0 after the running number.
  const document = inPaperLanguage(studiesComparison(saved), 1);
  const fileName = pdfFileName("مقارنة-دراسات-الجدوى", todayDashed());
  onMsg(await shareDocumentPdf(document, fileName, document.title));
}
