/*
 * Holds the catalogue of project ideas and finds an idea by its key. The rows are written by
 * sector and flattened once, when the module loads, into projectIdeas; there each idea takes its
 * sector from its group and its data grade from the published capital ranges. findProjectIdea
 * falls back from key to template to the general idea, so callers get an idea for any text and
 * needn't handle a missing one.
 */
import { publishedCapitalRanges } from "./publishedFigures.ts";

/** Which figures a project is worked out from. */
export type TemplateId = "sell" | "make" | "farm";

export interface ProjectIdea {
  /**
   * Stored as typ in a study, and the key under which the published figures are looked up.
   */
  k: string;
  /**
   * Chooses the list of inputs that ideaInputs returns, so changing it for an idea changes which
   * figures its studies ask for.
   */
  t: TemplateId;
  /**
   * Also stands in as the study's name while the user has typed none.
   */
  n: string;
  /** Sector. */
  s: string;
  /** Whose figures there are: "P" some published ones, "E" none. */
  q: "P" | "E";
}

/** In the order in which they are shown. */
export const sectorIcons: Readonly<Record<string, string>> = {
  "تجارة وتجزئة": "\u{1F6D2}",
  "مطاعم وأغذية خدمية": "\u{1F37D}\uFE0F",
  "صناعات غذائية": "\u{1F3ED}",
  "زراعة وإنتاج حيواني": "\u{1F33E}",
  "ملابس ونسيج وجلود": "\u{1F9F5}",
  "صناعات هندسية ومعدنية": "\u2699\uFE0F",
  "مواد بناء": "\u{1F9F1}",
  "كيماويات وبلاستيك وورق": "\u{1F9EA}",
  "أثاث وأخشاب": "\u{1FA91}",
  "طبي وصحي ودوائي": "\u2695\uFE0F",
  خدمات: "\u{1F6E0}\uFE0F",
  "تعليم وتدريب": "\u{1F393}",
  "سياحة وترفيه": "\u{1F3D6}\uFE0F",
  "نقل ولوجستيات": "\u{1F69A}",
};

/**
 * Sectors are matched by their exact text, so renaming one in the catalogue without renaming it in
 * sectorIcons leaves it with the general chart icon.
 */
export const sectorIcon = (sector: string) => sectorIcons[sector] ?? "\u{1F4CA}";

/**
 * The sector isn't part of a row: moving a row to another group changes the idea's sector, and
 * with it the sector points in the fit score. The numbers in the keys follow neither sector nor
 * place.
 */
type IdeaRow = readonly [k: string, t: TemplateId, n: string];

// Saved studies hold the keys: an idea keeps its own for good.
const ideasBySector: Readonly<Record<string, readonly IdeaRow[]>> = {
  "تجارة وتجزئة": [
    ["k1", "sell", "سوبر ماركت"],
    ["k101", "sell", "محل ملابس"],
    ["k102", "sell", "محل موبايلات وإكسسوارات"],
    ["k103", "sell", "مكتبة وأدوات مكتبية"],
    ["k104", "sell", "محل عطارة"],
    ["k105", "sell", "تجارة جملة مواد غذائية"],
  ],
  "مطاعم وأغذية خدمية": [
    ["k106", "sell", "مطعم فول وطعمية"],
    ["k107", "sell", "كافيه"],
    ["k108", "sell", "مطعم مشويات"],
    ["k109", "make", "حلويات منزلية"],
  ],
  "صناعات غذائية": [
    ["k4", "make", "تعبئة وتغليف مواد غذائية"],
    ["k5", "make", "مخبز"],
    ["k27", "make", "مطحن بالأجر"],
    ["k39", "make", "مصنع زيوت طعام"],
    ["k110", "make", "معمل ألبان وجبن"],
    ["k111", "make", "تجفيف خضار وفاكهة"],
  ],
  "زراعة وإنتاج حيواني": [
    ["k31", "farm", "مزرعة دواجن"],
    ["k112", "farm", "تسمين عجول"],
    ["k113", "farm", "مزرعة أرانب"],
    ["k114", "farm", "مزرعة سمك"],
    ["k115", "make", "صوبة خضار"],
    ["k116", "make", "منحل عسل"],
  ],
  "ملابس ونسيج وجلود": [
    ["k18", "make", "مصنع شنط"],
    ["k117", "make", "مشغل خياطة"],
    ["k118", "make", "طباعة تيشيرتات"],
    ["k119", "make", "ورشة أحذية"],
  ],
  "صناعات هندسية ومعدنية": [
    ["k98", "make", "مصنع بطاريات"],
    ["k120", "make", "ورشة لحام وكريتال"],
    ["k121", "make", "ورشة ألوميتال"],
    ["k122", "make", "ورشة خراطة"],
  ],
  "مواد بناء": [
    ["k24", "make", "طوب أسمنتي"],
    ["k123", "make", "ورشة رخام"],
    ["k124", "sell", "محل أدوات صحية وسيراميك"],
  ],
  "كيماويات وبلاستيك وورق": [
    ["k42", "make", "كرتون مطبوع"],
    ["k92", "make", "مناديل ورقية"],
    ["k95", "make", "عبوات بلاستيك"],
    ["k125", "make", "منظفات منزلية"],
    ["k126", "make", "أكياس بلاستيك"],
  ],
  "أثاث وأخشاب": [
    ["k127", "make", "ورشة نجارة"],
    ["k128", "make", "تنجيد وستاير"],
    ["k129", "sell", "معرض أثاث"],
  ],
  "طبي وصحي ودوائي": [
    ["k21", "sell", "صيدلية"],
    ["k130", "sell", "معمل تحاليل"],
    ["k131", "sell", "مستلزمات طبية"],
  ],
  خدمات: [
    ["k12", "sell", "صالون تجميل"],
    ["k132", "sell", "مغسلة ملابس"],
    ["k133", "sell", "غسيل سيارات"],
    ["k134", "sell", "صيانة أجهزة كهربائية"],
    ["k135", "sell", "مكتب تسويق إلكتروني"],
  ],
  "تعليم وتدريب": [
    ["k136", "sell", "حضانة أطفال"],
    ["k137", "sell", "مركز دروس وتدريب"],
    ["k138", "sell", "مركز لغات وكمبيوتر"],
  ],
  "سياحة وترفيه": [
    ["k139", "sell", "ملعب كورة"],
    ["k140", "sell", "جيم"],
    ["k141", "sell", "قاعة أفراح"],
  ],
  "نقل ولوجستيات": [
    ["k142", "sell", "عربية نقل بضايع"],
    ["k143", "sell", "توصيل طلبات"],
    ["k144", "sell", "مخزن للإيجار"],
  ],
};

/** For whatever the catalogue doesn't name. */
const otherIdea: ProjectIdea = { k: "k9", t: "sell", n: "مشروع تاني", s: "", q: "E" };

/**
 * The order matters beyond display, because findProjectIdea takes the first match. Given a
 * template instead of a key, "sell" finds k1, "make" finds k109 and "farm" finds k31, so a row put
 * ahead of these changes the result. An idea is graded "P" by its capital range alone; a published
 * payback or workforce without one doesn't count.
 */
export const projectIdeas: readonly ProjectIdea[] = [
  ...Object.entries(ideasBySector).flatMap(([s, rows]) =>
    rows.map(([k, t, n]) => ({ k, t, n, s, q: publishedCapitalRanges[k] ? "P" : "E" }) as const),
  ),
  otherIdea,
];

/**
 * A Set keeps the order of first appearance, so each sector is listed once, in catalogue order.
 */
export const feasibilitySectors = [...new Set(projectIdeas.map(({ s }) => s))].filter(Boolean);

/** By its key, else the first that is worked out the same way. */
export const findProjectIdea = (key: string): ProjectIdea =>
  projectIdeas.find(({ k }) => k === key) ?? projectIdeas.find(({ t }) => t === key) ?? otherIdea;
