import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { dateAndTime } from "../../core/language/dayTexts.ts";
import type { ImportBatch, ImportedFileRecord } from "../../core/records/imports.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { Chips } from "../../kit/Chips.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { ReadingMessage } from "../ReadingMessage.tsx";
import {
  canUndo,
  fileCounts,
  type FileFilter,
  type FileStatus,
  fileStatus,
  filterFiles,
  targetsOf,
} from "./fileLog.ts";

interface ImportedFilesScreenProps {
  /** Newest first. */
  recs: readonly ImportedFileRecord[];
  batches: readonly ImportBatch[];
  exists: (partyId: string) => boolean;
  onOpen: (partyId: string) => void;
  onUndo: (fileId: string) => void;
}

const firstPage = 40;
const nextPage = 60;
const offeredTargets = 500;

const statusWords: Record<FileStatus, { label: string; tone?: "in" | "wait" | "out" }> = {
  saved: { label: "اتحفظ", tone: "in" },
  dup: { label: "مكرر", tone: "wait" },
  failed: { label: "فشل", tone: "out" },
  undone: { label: "اتراجع" },
};

const statusOptions: { value: FileFilter["status"]; label: string }[] = [
  { value: "all", label: "الكل" },
  ...(Object.keys(statusWords) as FileStatus[]).map((value) => ({
    value,
    label: statusWords[value].label,
  })),
];
const timeOptions: { value: FileFilter["time"]; label: string }[] = [
  { value: "all", label: "كل الأوقات" },
  { value: "day", label: "آخر 24 ساعة" },
  { value: "week", label: "آخر 7 أيام" },
];

/** Every file that a batch brought: what was read and saved of it, and where it went. */
export function ImportedFilesScreen(props: ImportedFilesScreenProps) {
  const { recs, batches, exists, onOpen, onUndo } = props;
  const [filter, setFilter] = useState<FileFilter>({
    search: "",
    status: "all",
    time: "all",
    target: "",
  });
  const [shown, setShown] = useState(firstPage);
  const narrow = (fields: Partial<FileFilter>) => {
    setFilter({ ...filter, ...fields });
    setShown(firstPage);
  };
  const { files, saved, rows, dup, failed, undone } = fileCounts(recs);
  const targets = targetsOf(recs).slice(0, offeredTargets);
  const found = filterFiles(recs, filter, Date.now());
  return (
    <>
      <Section label="الملفات المستوردة" heading>
        {recs.length === 0 ? (
          <p>
            لسه ما استوردتش ملفات. بعد أول استيراد هتلاقي هنا صف لكل ملف: اسمه، وقته، نوعه، الصفوف
            اللي اتقرت واللي اتحفظت، والحساب اللي راح له.
          </p>
        ) : (
          <p className="tx-file-counts">
            <span>{`${formatCount(files)} ملف`}</span>
            <span>{`اتحفظ ${formatCount(saved)} (${formatCount(rows)} صف)`}</span>
            <span>{`مكرر ${formatCount(dup)}`}</span>
            <span>{`فشل ${formatCount(failed)}`}</span>
            {undone > 0 && <span>{`اتراجع ${formatCount(undone)}`}</span>}
          </p>
        )}
        <SectionButton to="impb">استيراد ملفات جديدة</SectionButton>
      </Section>
      {recs.length > 0 && (
        <>
          <Section label="بحث وتصفية" heading>
            <SearchBox
              label="ابحث باسم الملف أو الحساب"
              placeholder="ابحث باسم الملف أو الحساب"
              value={filter.search}
              onChange={(search) => setFilter({ ...filter, search })}
            />
            <Chips
              label="الحالة"
              value={filter.status}
              onChange={(status) => narrow({ status })}
              options={statusOptions}
            />
            <Chips
              label="الوقت"
              value={filter.time}
              onChange={(time) => narrow({ time })}
              options={timeOptions}
            />
            {targets.length > 0 && (
              <SelectField
                label="الحساب"
                value={filter.target}
                onChange={(target) => narrow({ target })}
                options={[
                  { value: "", label: "كل الحسابات" },
                  ...targets.map((name) => ({ value: name, label: name, isName: true })),
                ]}
              />
            )}
          </Section>
          <Section label={`النتيجة (${formatCount(found.length)})`} heading>
            {found.length === 0 && <p>مفيش ملفات بالتصفية دي.</p>}
            <ul className="tx-rows">
              {found.slice(0, shown).map((record) => (
                <FileCard
                  key={record.id}
                  record={record}
                  onOpen={record.pid && exists(record.pid) ? onOpen : undefined}
                  onUndo={canUndo(record, batches) ? onUndo : undefined}
                />
              ))}
            </ul>
            {found.length > shown && (
              <Button variant="secondary" onClick={() => setShown(shown + nextPage)}>
                اعرض أكتر
              </Button>
            )}
          </Section>
        </>
      )}
    </>
  );
}

interface FileCardProps {
  record: ImportedFileRecord;
  onOpen: ((partyId: string) => void) | undefined;
  onUndo: ((fileId: string) => void) | undefined;
}

function FileCard({ record, onOpen, onUndo }: FileCardProps) {
  const { id, file, sheet, at, fmt, read, saved, dup, kd, target, pid = "", why, st } = record;
  const status = fileStatus(record);
  // A record from an old backup may hold another word.
  const { label, tone } = statusWords[status] ?? statusWords.saved;
  return (
    <li className="tx-import-file">
      <div>
        <b className="tx-anywhere" data-nolang="1">
          {sheet ? `${file} - ${sheet}` : file}
        </b>
        <Tag tone={tone}>{label}</Tag>
      </div>
      <small>
        <bdi className="tx-n">{dateAndTime(at)}</bdi>
        {" · "}
        <span>{fmt || "نوع غير معروف"}</span>
      </small>
      <small>
        <span>{`اتقرا ${formatCount(read)} صف`}</span>
        {" · "}
        <span>{`اتحفظ ${formatCount(saved)}`}</span>
        {dup > 0 && (
          <>
            {" · "}
            <span>{`مكرر ${formatCount(dup)}`}</span>
          </>
        )}
        {kd === "cash" && " · خزينة"}
        {kd === "stk" && " · مخزن"}
      </small>
      {target && (
        <small>
          {"الحساب: "}
          {onOpen && status !== "undone" ? (
            <button type="button" className="tx-link" data-nolang="1" onClick={() => onOpen(pid)}>
              {target}
            </button>
          ) : (
            <span data-nolang={kd === "stk" ? undefined : "1"}>{target}</span>
          )}
        </small>
      )}
      {why && (
        <small className={st === "failed" ? "tx-anywhere tx-is-out" : "tx-anywhere"}>
          <ReadingMessage text={why} />
        </small>
      )}
      {onUndo && (
        <Button variant="secondary" compact onClick={() => onUndo(id)}>
          تراجع عن الملف ده
        </Button>
      )}
    </li>
  );
}
