import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { BackupCounts, BackupMeta } from "../../core/records/backup.ts";
import { dayMs } from "../../core/values/dates.ts";
import { Sum } from "../../kit/Sum.tsx";
import { countFigures } from "./countFigures.ts";
import { formatAge, formatStamp } from "./stampTexts.ts";

interface BackupStatusProps {
  times: BackupMeta;
  counts: BackupCounts;
}

/** How safe the books are, and how much there is to lose. */
export function BackupStatus({ times: { file, snap }, counts }: BackupStatusProps) {
  const { title, className } = backupState(file);
  return (
    <section className="tx-hero" aria-label="النسخ الاحتياطي والاسترجاع">
      <strong className={`tx-hero-state ${className}`}>
        <NavIcon n="tl" />
        {title}
      </strong>
      <small>
        آخر نسخة ملف: <bdi>{formatStamp(file)}</bdi>
        {file > 0 && ` (${formatAge(file)})`}
      </small>
      <small>
        آخر نقطة داخل البرنامج: <bdi>{formatStamp(snap)}</bdi>
      </small>
      <dl className="tx-parts">
        {countFigures(counts, "فاتورة/سند").map(({ label, value }) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>
              <Sum value={value} />
            </dd>
          </div>
        ))}
      </dl>
    </section>
  );
}

export function backupState(file: number, now = Date.now()) {
  if (!file) return { title: "ما فيش نسخة ملف لحد دلوقتي", className: "tx-p3" };
  return Math.floor((now - file) / dayMs) > 7
    ? { title: "محتاج نسخة جديدة", className: "tx-p2" }
    : { title: "بياناتك محمية", className: "tx-p1" };
}
