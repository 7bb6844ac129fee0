import { formatDayDate } from "../values/dates.ts";

// What no file system takes, and marks that only turn the reading direction.
const reserved = /[\\/:*?"<>|\u200e\u200f]/g;

/** A file name built of the parts that say something; other kinds of file replace its ".pdf". */
export function pdfFileName(...parts: (string | number | null | undefined)[]): string {
  const names = parts.map((part) =>
    String(part || "")
      .replace(reserved, " ")
      .replace(/\s+/g, "-")
      .replace(/^-+|-+$/g, ""),
  );
  return `${names.filter(Boolean).join("-").slice(0, 90)}.pdf`;
}

/** The name as a host may take it: nothing in it can lead to another folder or hide the file. */
export function safeFileName(name: string): string {
  const plain = name.replace(reserved, " ").replace(/\p{Cc}/gu, " ");
  const visible = plain.replace(/^\s*\.[\s.]*/, "");
  // Of ".pdf" only the ending is left.
  return visible === plain || visible.includes(".") ? visible : `ملف.${visible}`;
}

/** 05-03-2026 */
export const todayDashed = () => formatDayDate(Date.now()).replaceAll("/", "-");
