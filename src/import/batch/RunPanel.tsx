import { useState } from "react";

import { formatCount, formatMoney } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { RunProgress } from "./batchRun.ts";
import type { ImportReading } from "./readFile.ts";

interface RunPanelProps {
  progress: RunProgress;
  files: readonly File[];
  readings: readonly ImportReading[];
  onStop: () => void;
}

const shownFiles = 25;

/** How far the reading is, how long it still takes, and which files are at work or failed. */
export function RunPanel({ progress, files, readings, onStop }: RunPanelProps) {
  // What is at work is read to its end, and that may take a while.
  const [stoppedRun, setStoppedRun] = useState(0);
  const { done, total, running, rows, status, startedAt, now } = progress;
  const percent = total === 0 ? 0 : Math.round((done / total) * 100);
  const seconds = Math.max(1, (now - startedAt) / 1000);
  const speed = done / seconds;
  const remaining = running && speed > 0 ? Math.ceil((total - done) / speed) : 0;
  const good = readings.filter(({ ok }) => ok).length;
  return (
    <>
      <Hero
        label={running ? "بيقرأ الملفات" : "القراءة"}
        value={`${percent}%`}
        top={<small>{`${formatCount(done)} من ${formatCount(total)} ملف`}</small>}
        parts={[
          { label: "السرعة", value: speed.toFixed(1), unit: "ملف/ث" },
          { label: "صف اتقرا", value: formatCount(rows) },
          remaining > 0
            ? { label: "باقي", value: `~${formatCount(remaining)}`, unit: "ث" }
            : { label: "الوقت", value: formatMoney(Math.round(seconds)), unit: "ث" },
        ]}
      >
        <progress aria-label="القراءة" max={total} value={done} />
        {running ? (
          <PlainButton
            variant="secondary"
            wide
            busy={stoppedRun === startedAt}
            onClick={() => {
              setStoppedRun(startedAt);
              onStop();
            }}
          >
            وقّف
          </PlainButton>
        ) : (
          <small>
            {`خلص قراءة ${formatCount(done)} ملف: ${formatCount(good)} جاهز، ${formatCount(readings.length - good)} محتاج مراجعة.`}
          </small>
        )}
      </Hero>
      <Files progress={progress} files={files} />
      {running && status && (
        <small className="tx-soft tx-anywhere" dir="auto" data-nolang="1">
          {status}
        </small>
      )}
    </>
  );
}

function Files({ progress: { states }, files }: Pick<RunPanelProps, "progress" | "files">) {
  const atWork = states.flatMap((state, place) => (state === 1 || state === 3 ? [place] : []));
  const shown = atWork.slice(0, shownFiles);
  const rest = states.length - shown.length;
  const finished = states.filter((state) => state === 2).length;
  return (
    <Group label="الملفات دلوقتي" heading>
      <ul className="tx-rows">
        {shown.map((place) => {
          const isFailed = states[place] === 3;
          return (
            <li key={place} className={isFailed ? "tx-file is-bad" : "tx-file"}>
              <bdi dir="auto" data-nolang="1">
                {files[place]?.name}
              </bdi>
              <small>
                <span>{isFailed ? "فشل" : "بيقرأ"}</span>
                {" · "}
                <span>{`${formatCount(Math.round((files[place]?.size ?? 0) / 1024))} ك.ب`}</span>
              </small>
              <i style={{ inlineSize: isFailed ? "100%" : "60%" }} />
            </li>
          );
        })}
        {rest > 0 && (
          <li className="tx-file">
            <span className="tx-soft">
              {`+ ${formatCount(rest)} ملف تاني (${formatCount(finished)} خلصوا)`}
            </span>
          </li>
        )}
      </ul>
    </Group>
  );
}
