/*
 * Shows the activity log and the deletions as one list that can be searched, filtered, paged and
 * exported. The two record lists are merged into rows, the filter state narrows these to the found
 * rows, and found feeds the result heading, the visible page and both exports. The chain check
 * takes the activity entries alone, untouched by the filter. These derived values are memoised on
 * their inputs, so a keystroke in the search filters again without merging or checking anew.
 */
import { memo, useMemo, useState } from "react";

import { verifyActivityChain } from "../../core/access/activityLog.ts";
import { Button } from "../../core/forms/Button.tsx";
import { DateRange } from "../../core/forms/DateRange.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { type Tell, underWay } from "../../core/messages.ts";
import type { ActivityEntry, AuditRecord } from "../../core/records/access.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { ActivityDays } from "./ActivityDays.tsx";
import { exportActivityExcel, exportActivityPdf } from "./activityExport.ts";
import {
  type ActivityFilter,
  type ActivityKind,
  activityKinds,
  type ActivityLogRow,
  activityRows,
  everything,
  filterActivity,
  nobody,
  activityPeriodText,
} from "./activityRows.ts";
import { chainText } from "./chainText.ts";

interface ActivityLogScreenProps {
  acts: ActivityEntry[];
  auds: AuditRecord[];
  onMsg: Tell;
}

/**
 * Rows shown at first; each press of the button below the list adds 100, so 60, 160, 260.
 */
const firstPage = 60;
/**
 * The empty value means no filter by kind, as filterActivity skips a falsy kind. Rows of kind
 * "other" have no chip of their own and turn up under the first option.
 */
const kindOptions = [
  { value: "" as const, label: "الكل" },
  ...Object.entries(activityKinds).map(([value, label]) => ({
    value: value as ActivityKind,
    label,
  })),
];

export function ActivityLogScreen({ acts, auds, onMsg }: ActivityLogScreenProps) {
  const rows = useMemo(() => activityRows(acts, auds), [acts, auds]);
  const chain = useMemo(() => verifyActivityChain(acts), [acts]);
  // A Set keeps the order of insertion, so users stand in the order of their latest entry. The
  // placeholder for rows without a user counts as one of them. With a single name the select is
  // left out, as it would offer no choice.
  const people = useMemo(() => [...new Set(rows.map(({ who }) => who))], [rows]);
  const [filter, setFilter] = useState(everything);
  const [shown, setShown] = useState(firstPage);
  const found = useMemo(() => filterActivity(rows, filter), [rows, filter]);

  // Takes a part of the filter, so one handler serves the text field, the chips, the select and
  // the date range. For example { kind: "del" } keeps the search text and the dates and goes back
  // to 60 rows, whereas a part with from or to leaves the number of shown rows as it is.
  const change = (part: Partial<ActivityFilter>) => {
    setFilter({ ...filter, ...part });
    // Other days are only another cut of what the user is reading.
    if (!("from" in part || "to" in part)) setShown(firstPage);
  };
  // Exports the found rows, not just the page on screen: with 200 found and 60 shown, 200 are
  // handed over. The progress message must go out before the await, so that the answer follows it.
  const exportPdf = async () => {
    onMsg(underWay("جاري تجهيز ملف PDF…"));
    onMsg(await exportActivityPdf(found, activityPeriodText(filter)));
  };
  const exportExcel = async () => {
    const answer = await exportActivityExcel(found, activityPeriodText(filter));
    // An answer without text has nothing to tell, so no message is sent for it.
    if (answer.text) onMsg(answer);
  };

  return (
    <div className="tx-stack">
      <Section label="سجل النشاط" heading>
        <Callout
          tone={chain.bad + chain.gaps > 0 ? "warn" : chain.chained > 0 ? "good" : "note"}
          title={chainText(chain)}
        />
        <LogCounts rows={rows} />
        <TextField
          label="ابحث في السجل"
          type="search"
          value={filter.search}
          onChange={(search) => change({ search })}
        />
        <Chips
          label="النوع"
          value={filter.kind}
          onChange={(kind) => change({ kind })}
          options={kindOptions}
        />
        <div className="tx-fields">
          {people.length > 1 && (
            <label className="tx-field">
              <span>المستخدم</span>
              <select
                className="tx-input"
                value={filter.who}
                onChange={(event) => change({ who: event.target.value })}
              >
                <option value="">الكل</option>
                {people.map((who) => (
                  <option key={who} value={who} data-nolang={who === nobody ? undefined : "1"}>
                    {who}
                  </option>
                ))}
              </select>
            </label>
          )}
          <DateRange from={filter.from} to={filter.to} onChange={change} />
        </div>
        <div className="tx-actions">
          <Button variant="secondary" onClick={() => void exportPdf()}>
            تصدير PDF
          </Button>
          <Button variant="secondary" onClick={() => void exportExcel()}>
            تصدير Excel
          </Button>
        </div>
      </Section>
      <Section label={`النتيجة (${found.length})`} heading>
        {found.length === 0 && <Empty title="مفيش عمليات بالشكل ده." />}
        <ActivityDays rows={found.slice(0, shown)} />
        {found.length > shown && (
          <Button variant="secondary" onClick={() => setShown(shown + 100)}>
            اعرض أكتر
          </Button>
        )}
        <p>
          السجل بيتحفظ في النسخة الاحتياطية وبيتزامن مع باقي الأجهزة. كل عملية ليها بصمة مرتبطة
          بالعملية اللي قبلها، فأي تعديل أو مسح من السجل بيظهر. للقراءة فقط: مفيش حد يقدر يعدل فيه.
        </p>
      </Section>
    </div>
  );
}

/**
 * Gets the whole log instead of the found rows, so its numbers stay put while the user filters.
 * memo pays off because rows keeps its identity until acts or auds change.
 */
const LogCounts = memo(({ rows }: { rows: readonly ActivityLogRow[] }) => {
  // Deletions are counted from both sources: deletion records and activity entries whose text
  // reads as a deletion carry the same kind.
  const count = (kind: ActivityKind) => rows.filter(({ k }) => k === kind).length;
  const counts = [
    { label: "كل العمليات", value: rows.length },
    { label: activityKinds.del, value: count("del") },
    { label: activityKinds.login, value: count("login") },
  ];
  return (
    <p className="tx-counts">
      {counts.map(({ label, value }) => (
        <span key={label}>
          <b>
            <bdi className="tx-n">{value}</bdi>
          </b>
          {label}
        </span>
      ))}
    </p>
  );
});
