/*
 * Lists the deletion records with a text search, a choice of kind and a page that grows on
 * request. The search text and the kind are state, found is worked out from them and recs, and the
 * first entries of found, up to shown, are drawn. The order of recs is kept, so the caller decides
 * it.
 */
import { useMemo, useState } from "react";

import { type AuditKind, auditKindLabels } from "../../core/access/auditLog.ts";
import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { dateAndTime } from "../../core/language/dayTexts.ts";
import type { AuditRecord } from "../../core/records/access.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";

/**
 * Each press of the button below the list adds 60, so 40, 100, 160.
 */
const firstPage = 40;
/**
 * The values are compared with record.kind, except "all", which switches that test off. A record
 * of a kind that is not listed here, such as "restore", is found under "all" alone.
 */
const kinds = [
  { value: "all", label: "الكل" },
  { value: "ledger", label: "حركات الحسابات" },
  { value: "party", label: "حسابات" },
  { value: "cash", label: "الخزينة" },
  { value: "doc", label: "المستندات" },
  { value: "stock", label: "المخزون" },
  { value: "deal", label: "صفقات ومشاريع" },
  { value: "due", label: "مواعيد" },
];

/**
 * Joins three fields with spaces, so one search box covers what was deleted, the reason and the
 * user. The typed text must go through the same normalizeForSearch, or different spellings of a
 * word would not meet.
 */
const searchKey = remember<AuditRecord, string>(({ what, why, by }) =>
  normalizeForSearch(`${what} ${why} ${by}`),
);

/** What was deleted, when, by whom and why; newest first. */
export function DeletionLogScreen({ recs }: { recs: readonly AuditRecord[] }) {
  const [search, setSearch] = useState("");
  const [kind, setKind] = useState("all");
  const [shown, setShown] = useState(firstPage);
  // The typed text is normalised once per run, before the records are looped over. If it comes out
  // empty, the search test is skipped and the kind alone decides.
  const found = useMemo(() => {
    const wanted = normalizeForSearch(search);
    return recs.filter(
      (record) =>
        (kind === "all" || record.kind === kind) && (!wanted || searchKey(record).includes(wanted)),
    );
  }, [recs, kind, search]);

  return (
    <div className="tx-stack">
      <Section label="سجل الحذف والإلغاء" heading>
        <p>
          أي حذف لحركة أو مستند بيتسجل هنا: إيه اللي اتحذف، امتى، وليه. السجل بيتحفظ في النسخة
          الاحتياطية كمان. عدد السجلات: <b>{recs.length}</b>
        </p>
        <TextField
          label="ابحث في السجل"
          type="search"
          value={search}
          onChange={(text) => {
            setSearch(text);
            // A new search starts from the first page again: after two presses of the button 160
            // rows are allowed, and typing brings that back to 40.
            setShown(firstPage);
          }}
        />
        <Chips
          label="النوع"
          value={kind}
          onChange={(value) => {
            setKind(value);
            setShown(firstPage);
          }}
          options={kinds}
        />
      </Section>
      <Section label={`النتيجة (${found.length})`} heading>
        {found.length === 0 && <Empty title="مفيش حاجة اتحذفت لسه." />}
        <Rows>
          {found.slice(0, shown).map((record) => (
            <li key={record.id} className="tx-note">
              <b data-nolang="1">{record.what}</b>
              <Tag>{auditKindLabels[record.kind as AuditKind] ?? record.kind}</Tag>
              <small>
                <bdi>{dateAndTime(record.at)}</bdi>
                {record.by && " · "}
                <span data-nolang="1">{record.by}</span>
              </small>
              <small>
                السبب: <span data-nolang="1">{record.why}</span>
              </small>
            </li>
          ))}
        </Rows>
        {found.length > shown && (
          <Button variant="secondary" onClick={() => setShown(shown + 60)}>
            اعرض أكتر
          </Button>
        )}
      </Section>
    </div>
  );
}
