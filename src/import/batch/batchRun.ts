import {
  failedReading,
  type FileRun,
  type ImportReading,
  readFile,
  type ReadingSettings,
} from "./readFile.ts";

export const maxBatchFiles = 1000;

const fileTimeMs = 90_000;
/** A page that takes too long ends by its own limit first. */
const pageTimeMs = fileTimeMs + 2000;
const redrawMs = 150;

/** Of one file: waiting, being read, read, or nothing came out of it. */
export type FileState = 0 | 1 | 2 | 3;

/** How far the run is; a new object whenever there is something new to draw. */
export interface RunProgress {
  done: number;
  total: number;
  running: boolean;
  states: readonly FileState[];
  /** Rows of readings that went well. */
  rows: number;
  startedAt: number;
  now: number;
  /** The last step of any file. */
  status: string;
}

export interface BatchRun {
  /** No further file or page begins; those at work are read to their end. */
  stop: () => void;
  /** The screen is gone: nothing more is read, sent or paid for. */
  leave: () => void;
  /** The readings, in the order in which their files ended; nothing once the run was left. */
  readings: Promise<ImportReading[] | undefined>;
}

/** Reads up to a thousand files, a few at a time. */
export function startBatchRead(
  picked: readonly File[],
  settings: ReadingSettings,
  onProgress: (progress: RunProgress) => void,
): BatchRun {
  const files = picked.slice(0, maxBatchFiles);
  const left = new AbortController();
  const states = files.map((): FileState => 0);
  const startedAt = Date.now();
  const readings: ImportReading[] = [];
  let [next, done, rows, status, isStopped, drawnAt] = [0, 0, 0, "", false, 0];

  const draw = async (running = true) => {
    drawnAt = Date.now();
    const now = drawnAt;
    const total = files.length;
    onProgress({ done, total, running, states: [...states], rows, startedAt, now, status });
    await new Promise((resolve) => setTimeout(resolve));
  };
  const drawSometimes = async () => {
    if (Date.now() - drawnAt > redrawMs) await draw();
  };

  const readOne = async (file: File) => {
    const limit = timeLimit(left.signal);
    const run: FileRun = {
      signal: limit.signal,
      onStep: (step) => {
        status = step;
        return drawSometimes();
      },
      mayReadPage: () => {
        limit.set(pageTimeMs);
        return !isStopped;
      },
      readings: [],
      about: { step: "بداية", fmt: "", size: "", start: "" },
    };
    limit.set(fileTimeMs);
    try {
      await Promise.race([readFile(file, settings, run), limit.ended]);
    } catch {
      left.signal.throwIfAborted();
      const { fmt } = run.about;
      const isScan = run.readings.some(({ scan }) => scan);
      const failed = failedReading(file.name, fmt, lateText(run.about));
      run.readings = isStopped || isScan ? [...run.readings, failed] : [failed];
    } finally {
      limit.end();
    }
    return run.readings;
  };

  const work = async () => {
    while (!isStopped && next < files.length) {
      const place = next++;
      states[place] = 1;
      const read = await readOne(files[place]!);
      const good = read.filter(({ ok }) => ok);
      states[place] = good.length > 0 ? 2 : 3;
      for (const reading of good) rows += reading.rows.length;
      readings.push(...read);
      done++;
      await drawSometimes();
    }
  };
  const finish = async () => {
    await draw();
    await Promise.all(Array.from({ length: settings.usesAi ? 3 : 2 }, work));
    status = "";
    await draw(false);
    return readings;
  };
  return {
    stop: () => {
      isStopped = true;
    },
    leave: () => left.abort(new Error("left")),
    readings: finish().catch((error: unknown) => {
      if (left.signal.aborted) return undefined;
      throw error;
    }),
  };
}

const lateText = ({ step, fmt, size }: FileRun["about"]) =>
  `القراءة وقفت أكتر من 90 ثانية. [الخطوة: ${step} | النوع: ${fmt || "؟"} | الحجم: ${size || "؟"}]. جرّب تحفظ الملف تاني من إكسل أو ابعته لنا.`;

/** A signal that ends after a time which may be set anew, or with the one above it. */
function timeLimit(above: AbortSignal) {
  const end = new AbortController();
  const giveUp = () => end.abort(above.reason);
  let timer: ReturnType<typeof setTimeout> | undefined;
  if (above.aborted) giveUp();
  above.addEventListener("abort", giveUp);
  const ended = new Promise<never>((_resolve, reject) =>
    end.signal.addEventListener("abort", () => reject(end.signal.reason as Error)),
  );
  ended.catch(() => undefined); // it may end after the race
  return {
    signal: end.signal,
    ended,
    set: (timeMs: number) => {
      clearTimeout(timer);
      timer = setTimeout(() => end.abort(new Error("late")), timeMs);
    },
    end: () => {
      clearTimeout(timer);
      above.removeEventListener("abort", giveUp);
    },
  };
}
