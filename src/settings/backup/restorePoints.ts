import type { RestorePoint } from "../../core/records/backup.ts";
import { blobStore } from "../../core/storage/blobStore.ts";

export const restorePointStart = "acct.bkd.";
export const restorePointBlobKey = (pointId: string) => `${restorePointStart}${pointId}`;

const maxPoints = 8;

/** Makes room for the newest point, which stands first: at most eight, and of the daily ones the newest three. */
export function trimRestorePoints([newest, ...points]: readonly RestorePoint[]): RestorePoint[] {
  if (!newest) return [];
  const daily = points.filter(({ kind }) => kind === "auto");
  const old = daily.length >= 3 ? daily.slice(2) : [];
  return [newest, ...points.filter((point) => !old.includes(point))].slice(0, maxPoints);
}

/** Null when the text is gone or damaged. */
export async function restorePointText({ id, data, bl }: RestorePoint): Promise<string | null> {
  if (typeof data === "string") return data;
  return bl ? blobStore.get(restorePointBlobKey(id)) : null;
}

/** The list without the texts that older programs kept inside it; null when none could be moved out. */
export async function moveRestorePointsToBlobStore(
  points: readonly RestorePoint[],
): Promise<RestorePoint[] | null> {
  const moved: RestorePoint[] = [];
  for (const point of points) {
    const { data, ...rest } = point;
    const isMoved = Boolean(data) && (await blobStore.put(restorePointBlobKey(point.id), data!));
    moved.push(isMoved ? { ...rest, bl: 1 } : point);
  }
  return moved.some((point, i) => point !== points[i]) ? moved : null;
}
