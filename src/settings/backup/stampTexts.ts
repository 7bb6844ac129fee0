/*
 * Turns times and sizes into short texts for display; a missing or zero time is answered first,
 * before any arithmetic.
 */
import { dayMs } from "../../core/values/dates.ts";

const two = (value: number) => String(value).padStart(2, "0");

/** 05/03/2026 09:07; 0 stands for never. */
export function formatStamp(time: number | undefined): string {
  if (!time) return "لسه ما اتعملتش";
  const date = new Date(time);
  const day = `${two(date.getDate())}/${two(date.getMonth() + 1)}`;
  const year = String(date.getFullYear()).padStart(4, "0");
  return `${day}/${year} ${two(date.getHours())}:${two(date.getMinutes())}`;
}

export function formatAge(time: number | undefined, now = Date.now()): string {
  if (!time) return "";
  // A time slightly ahead of `now` gives negative minutes and so falls under the "just now" text.
  const minutes = Math.floor((now - time) / 60_000);
  if (minutes < 1) return "دلوقتي";
  if (minutes < 60) return `من ${minutes} دقيقة`;
  const hours = Math.floor(minutes / 60);
  // Days are whole too: 47 hours still read as 1 day.
  return hours < 24 ? `من ${hours} ساعة` : `من ${Math.floor((now - time) / dayMs)} يوم`;
}

export const formatSize = (size: number) =>
  size >= 2 ** 20 ? `${(size / 2 ** 20).toFixed(1)} MB` : `${(size / 1024).toFixed(1)} KB`;
