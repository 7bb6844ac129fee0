import { type RefObject, useCallback, useEffect, useMemo, useRef, useState } from "react";

import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { Section } from "../../core/forms/Section.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type {
  ImportBatch,
  ImportedFile,
  ImportedFileRecord,
  ImportGroup,
  ImportKind,
} from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { storageFullText } from "../../core/storage/storedSize.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { ReadingMessage } from "../ReadingMessage.tsx";
import { useNewest } from "../useNewest.ts";
import { batchEvent, type BatchSaveSummary, saveSummary } from "./batchEvent.ts";
import { BatchHistory } from "./BatchHistory.tsx";
import { BatchPreview } from "./BatchPreview.tsx";
import { type BatchRun, maxBatchFiles, type RunProgress, startBatchRead } from "./batchRun.ts";
import { GroupingChoice } from "./GroupingChoice.tsx";
import type { GroupChange, Grouping, PreviewGroup } from "./previewGroup.ts";
import { buildPreviewGroups } from "./previewGroups.ts";
import type { ImportReading } from "./readFile.ts";
import { RunPanel } from "./RunPanel.tsx";
import { SaveSummary } from "./SaveSummary.tsx";
import { Stages } from "./Stages.tsx";

export type ImportCommitResult = { ok: true; batch: ImportBatch } | { ok: false; reason: string };

interface BatchImportScreenProps {
  parties: readonly Party[];
  boxes: readonly CashBox[];
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  gem: GeminiKey;
  /** Name of our own business. */
  business: string;
  /** Newest first, as both logs. */
  batches: readonly ImportBatch[];
  files: readonly ImportedFileRecord[];
  onCommit: (event: { groups: ImportGroup[]; files: ImportedFile[] }) => ImportCommitResult;
  onUndo: (batchId: string) => void;
}

interface Preview {
  readings: ImportReading[];
  /** Nothing while another grouping was chosen and not built yet. */
  groups?: PreviewGroup[];
}

const noReadings: ImportReading[] = [];
const noKeyText = "القراءة بالذكاء محتاجة مفتاح من الإعدادات. شغّلت القراءة السريعة.";
const fullText =
  "ما اتحفظش حاجة: المساحة على الجهاز مش كفاية. اعمل نسخة احتياطية وقلل عدد الملفات.";

/** Up to a thousand files: chosen, read, looked through as accounts, and saved at once. */
export function BatchImportScreen(props: BatchImportScreenProps) {
  const { parties, boxes, items, whs, gem, business, batches, files, onCommit, onUndo } = props;
  const [mode, setMode] = useState<"fast" | "ai">("fast");
  const [kind, setKind] = useState<ImportKind | "auto">("auto");
  const [grouping, setGrouping] = useState<Grouping>({ mode: "each", name: "", target: "new" });
  const [picked, setPicked] = useState<readonly File[]>([]);
  const [progress, setProgress] = useState<RunProgress>();
  const [preview, setPreview] = useState<Preview>();
  const [notice, setNotice] = useState("");
  const [summary, setSummary] = useState<BatchSaveSummary>();

  const run = useRef<BatchRun>(undefined);
  useEffect(() => () => run.current?.leave(), []);
  const panel = useRef<HTMLDivElement>(null);
  const accountsPart = useRef<HTMLDivElement>(null);
  const accounts = useMemo(
    () => ({ parties, boxes, items, business }),
    [parties, boxes, items, business],
  );
  const hasKey = gem.k.trim() !== "";
  const usesAi = mode === "ai" && hasKey;
  const isRunning = progress?.running === true;

  const build = (readings: readonly ImportReading[]) =>
    buildPreviewGroups(readings, grouping, accounts, files);
  const newestBuild = useNewest(build);

  const start = async (chosen: File[]) => {
    setPicked(chosen);
    setPreview(undefined);
    setNotice("");
    scrollSoon(panel, "center", 120);
    const next = startBatchRead(chosen, { key: gem, usesAi, kind }, setProgress);
    run.current = next;
    const readings = await next.readings;
    if (!readings) return;
    const isRead = readings.some(({ ok }) => ok);
    setPreview(isRead ? { readings, groups: newestBuild.current(readings) } : { readings });
    if (isRead) scrollSoon(accountsPart, "start", 250);
  };

  const save = (groups: readonly PreviewGroup[]) => {
    const event = batchEvent(groups, preview?.readings ?? [], accounts);
    const answer = onCommit(event);
    if (!answer.ok) {
      setNotice(answer.reason === storageFullText ? fullText : answer.reason);
      scrollSoon(accountsPart, "end", 0); // it stands below the accounts
      return;
    }
    setSummary(saveSummary(answer.batch, event.groups));
    setNotice("");
    setPreview(undefined);
    setPicked([]);
    setProgress(undefined);
    window.scrollTo({ top: 0 });
  };

  const readings = preview?.readings ?? noReadings;
  const failed = readings.filter(({ ok }) => !ok);
  const groups = preview?.groups;
  const stage = groups ? 3 : isRunning ? 2 : preview ? 3 : summary ? 5 : 1;
  const changeGroup = useCallback(
    (key: string, change: GroupChange) =>
      setPreview(
        (now) =>
          now?.groups && {
            ...now,
            groups: now.groups.map((group, _, all) =>
              group.key === key ? change(group, all) : group,
            ),
          },
      ),
    [],
  );

  return (
    <>
      <Stages at={stage} />
      {summary && (
        <SaveSummary summary={summary} parties={parties} onClose={() => setSummary(undefined)} />
      )}
      <Section label="استيراد دفعة ملفات (PDF وإكسل وصور)" heading>
        <DropZone isOff={isRunning} onFiles={(chosen) => void start(chosen)} />
        {picked.length > maxBatchFiles && (
          <p className="tx-is-wait">
            {`اخترت ${formatCount(picked.length)} ملف. الحد ${formatCount(maxBatchFiles)} في المرة، اتاخدت أول ${formatCount(maxBatchFiles)} والباقي ارفعه في دفعة تانية.`}
          </p>
        )}
        <ChoiceRow
          label="القراءة"
          value={usesAi ? "ai" : "fast"}
          onChange={(next) => {
            setMode(hasKey ? next : "fast");
            setNotice(next === "ai" && !hasKey ? noKeyText : "");
          }}
          options={[
            { value: "ai", label: hasKey ? "عادية + ذكاء لو فشلت" : "بالذكاء (محتاج مفتاح)" },
            { value: "fast", label: "عادية على الجهاز فقط" },
          ]}
        />
        <ChoiceRow label="نوع الملفات" value={kind} onChange={setKind} options={kinds} />
        {usesAi && (
          <p>
            القراءة العادية بتتم على الجهاز. الذكاء (Gemini بمفتاحك) بيتستخدم بس للشيت اللي القراءة
            العادية ما فهمتوش، ومحتواه بيتبعت لجوجل.
          </p>
        )}
        <Explanation />
        {notice && !groups && (
          <Callout title="تنبيه" alert>
            {notice}
          </Callout>
        )}
      </Section>
      {progress && (
        <div ref={panel} className="tx-stack">
          <RunPanel
            progress={progress}
            files={picked}
            readings={readings}
            onStop={() => run.current?.stop()}
          />
        </div>
      )}
      <div ref={accountsPart} className="tx-stack tx-scroll-to">
        {preview && readings.some(({ ok }) => ok) && (
          <GroupingChoice
            grouping={grouping}
            parties={parties}
            isBuilt={groups !== undefined}
            onChange={(next) => {
              setGrouping(next);
              setPreview({ readings });
            }}
            onBuild={() => setPreview({ readings, groups: build(readings) })}
          />
        )}
        {groups && (
          <BatchPreview
            groups={groups}
            accounts={accounts}
            whs={whs}
            notice={notice}
            onChange={changeGroup}
            onSave={() => save(groups)}
          />
        )}
      </div>
      {failed.length > 0 && failed.length === readings.length && (
        <Callout title="مفيش ملف اتقرا">
          <p className="tx-anywhere">
            <ReadingMessage text={failed[0]?.msg ?? ""} />
          </p>
          {"(الملف: "}
          <bdi data-nolang="1">{failed[0]?.file}</bdi>).
        </Callout>
      )}
      <FailedReadings failed={failed} />
      <BatchHistory batches={batches} onUndo={onUndo} />
    </>
  );
}

const kinds: { value: ImportKind | "auto"; label: string }[] = [
  { value: "auto", label: "تلقائي" },
  { value: "led", label: "كشف حساب عميل/مورد" },
  { value: "cash", label: "خزينة (إيراد ومصروف)" },
  { value: "stk", label: "مخزن (أصناف وكميات)" },
];

function scrollSoon(
  element: RefObject<HTMLElement | null>,
  block: ScrollLogicalPosition,
  delayMs: number,
): void {
  setTimeout(() => element.current?.scrollIntoView({ behavior: "smooth", block }), delayMs);
}

const Explanation = () => (
  <>
    <p>
      {`اختار ملف أو ألف ملف مرة واحدة (حتى ${formatCount(maxBatchFiles)}): إكسل أو csv أو PDF أو صور كشوف. البرنامج بيقرأ كل ملف ويجهز حساب منه، وبتراجعهم قبل الحفظ. مفيش حاجة بتتسجل غير لما تدوس "احفظ". بتقدر تتراجع عن الدفعة كلها بعد الحفظ.`}
    </p>
    <p>
      اسم الحساب بيتاخد من اسم الملف زي ما هو (وتقدر تعدله في المعاينة). الحسابات بتتوزع طبيعي على
      شاشة العملاء والموردين، والسجل تحت لما تحب تعرف إيه اللي اتستورد.
    </p>
  </>
);

/** Files are dropped or picked: the input covers the whole zone. */
function DropZone({ isOff, onFiles }: { isOff: boolean; onFiles: (files: File[]) => void }) {
  return (
    <label className="tx-drop">
      <input
        type="file"
        multiple
        disabled={isOff}
        onChange={({ target }) => {
          const files = [...(target.files ?? [])];
          target.value = ""; // so that the same files can be chosen again
          if (files.length > 0) onFiles(files);
        }}
      />
      <Glyph n="impb" s={28} />
      <b>{`اختار ملفات (لحد ${formatCount(maxBatchFiles)})`}</b>
      <small>
        إكسل xlsx وxls، csv، أو صور كشوف. اضغط واختار كذا ملف مرة واحدة (علّم على أكتر من ملف في
        نافذة الاختيار).
      </small>
    </label>
  );
}

const shownFailures = 50;

function FailedReadings({ failed }: { failed: readonly ImportReading[] }) {
  if (failed.length === 0) return null;
  const hidden = failed.length - shownFailures;
  return (
    <Group label={`ملفات محتاجة مراجعة (${formatCount(failed.length)})`} heading>
      <ul className="tx-rows">
        {failed.slice(0, shownFailures).map(({ id, file, sheet, msg }) => (
          <li key={id} className="tx-row">
            <span className="tx-body">
              <b data-nolang="1">{sheet ? `${file} / ${sheet}` : file}</b>
              <small className="tx-anywhere">
                <ReadingMessage text={msg} />
              </small>
            </span>
          </li>
        ))}
      </ul>
      {hidden > 0 && <p>{`وغيرهم ${formatCount(hidden)}.`}</p>}
    </Group>
  );
}
