/*
 * Rebuilds a stored record field by field, so that the rest of the tools can rely on every list
 * being there and every field having its type. Each list goes through one reader, which drops what
 * is not a record and settles the id, while small converters replace a wrong value by a default.
 * Fields that are not named here are lost, so a new field of the record must be added here too.
 * Reading a result again gives the same result.
 */
import { isRecord } from "../../core/records/complete.ts";
import type { ContentItem, DailyTools } from "../../core/records/dailyTools.ts";

type Fields = Record<string, unknown>;

/** Anything that was ever stored or restored as today's whole record. Entries without an id go. */
export function normalizeDailyTools(stored: unknown): DailyTools {
  const tools = isRecord(stored) ? stored : {};
  return {
    cv: text(tools.cv),
    sk: text(tools.sk),
    fl: entries(tools.fl, ({ k, a, b, amt, d, st }) => ({
      k: text(k) || "p",
      a: text(a),
      b: text(b),
      amt: number(amt),
      d: text(d),
      st: text(st),
    })),
    cl: entries(tools.cl, ({ g, t, k, d, bud, note, it }) => ({
      g: text(g) || "ph",
      t: text(t),
      k: text(k),
      d: text(d),
      bud: number(bud),
      note: text(note),
      it: entries(it, (item) => ({ t: text(item.t), dn: Boolean(item.dn) })),
    })),
    mk: entries(tools.mk, ({ k, t, note, d }) => ({
      k: text(k) || "منافس",
      t: text(t),
      note: text(note),
      d: text(d),
    })),
    wl: entries(tools.wl, ({ k, q, fq, ch, th, on }) => ({
      k: text(k),
      q: text(q),
      fq: text(fq) || "يومي",
      ch: text(ch) || "داخل البرنامج",
      th: text(th),
      on: Boolean(on),
    })),
    wk: isRecord(tools.wk) ? tools.wk : {},
    pw: entries(tools.pw, ({ n, cur, tg, link, note, h }) => ({
      n: text(n),
      cur: text(cur) || "EGP",
      tg: number(tg),
      link: text(link),
      note: text(note),
      h: records(h).map(({ d, p, sh }) => ({ d: text(d), p: number(p), sh: number(sh) })),
    })),
    jb: entries(tools.jb, ({ t, co, link, st, fit, letter, d }) => ({
      t: text(t),
      co: text(co),
      link: text(link),
      st: text(st) || "جديدة",
      fit: text(fit),
      letter: text(letter),
      d: text(d),
    })),
    ct: [...entries(tools.ct, contentItem), ...entries(tools.ar, articleAsContent)],
    tk: entries(tools.tk, ({ t, d, tm, ap, dn }) => ({
      t: text(t),
      d: text(d),
      tm: text(tm),
      ap: Boolean(ap),
      dn: number(dn),
    })),
    nw: entries(tools.nw, ({ t, src, url, d, imp, why, opp }) => ({
      t: text(t),
      src: text(src),
      url: text(url),
      d: text(d),
      imp: Math.min(3, Math.max(1, number(imp) || 2)),
      why: text(why),
      opp: text(opp),
    })),
    ar: [],
    pj: entries(tools.pj, ({ n, own, bud, sp, cur, dl, pr, c, ts }) => ({
      n: text(n),
      own: text(own),
      bud: number(bud),
      sp: number(sp),
      cur: text(cur) || "EGP",
      dl: text(dl),
      pr: percent(pr),
      c: number(c),
      ts: entries(ts, (task) => ({
        t: text(task.t),
        own: text(task.own),
        due: text(task.due),
        pr: percent(task.pr),
        dn: Boolean(task.dn),
        u: number(task.u),
      })),
    })),
  };
}

const contentItem = ({ t, k, pf, b, d, st, perf }: Fields): Omit<ContentItem, "id"> => ({
  t: text(t),
  k: text(k) || "منشور",
  pf: text(pf),
  b: text(b),
  d: text(d),
  st: text(st) || "فكرة",
  perf: text(perf),
});

/**
 * The spread comes first so that the fixed kind, the platform taken from the site and the
 * translated status win over what the article holds.
 */
const articleAsContent = (article: Fields) =>
  contentItem({
    ...article,
    k: "مقال",
    pf: article.site,
    st: article.st === "جاهز" ? "مجدول" : article.st,
  });

const records = (list: unknown) =>
  Array.isArray(list) ? (list as unknown[]).filter(isRecord) : [];

/**
 * Lists inside an entry pass through here as well, so a subtask without an id is dropped just like
 * a task.
 */
const entries = <Item extends object>(list: unknown, read: (fields: Fields) => Item) =>
  records(list).flatMap((fields) => {
    // Old versions counted their ids.
    const id = typeof fields.id === "number" ? String(fields.id) : text(fields.id);
    // A numeric id 0 has become "0" by now and is kept; only an empty id drops the entry. Entries
    // with the same id all stay.
    return id ? [{ id, ...read(fields) }] : [];
  });

const text = (value: unknown) => (typeof value === "string" ? value : "");

/**
 * Accepts numbers in text: "150" gives 150. Null and "" give 0, and so does what is not finite,
 * such as a word or a missing field.
 */
function number(value: unknown): number {
  const read = Number(value);
  return Number.isFinite(read) ? read : 0;
}

/**
 * Keeps progress from 0 to 100: 140 becomes 100 and -3 becomes 0.
 */
const percent = (value: unknown) => Math.min(100, Math.max(0, number(value)));
