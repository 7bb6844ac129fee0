/*
 * Lists deleted records, narrows them by kind and search text, and asks the owner of the data to
 * restore one. The entries arrive in `recs`; the screen itself holds only the search, the chosen
 * kind, the length of the list and the refusals. The filtered list is cut to that length and drawn
 * as one BinRow per entry. A restore goes up through onRestore, and only a refusal leaves a trace
 * here, under the row it concerns.
 */
import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { dateAndTime } from "../../core/language/dayTexts.ts";
import type { BinEntry } from "../../core/records/access.ts";
import type { Answer } from "../../core/records/change.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { binDaysLeft, binRetentionDays } from "../runOptions.ts";

/**
 * Each press of the button under the list adds 60 rows to these, so the list grows from 30 to 90
 * to 150.
 */
const firstPage = 30;
/**
 * With this many days left or fewer, a row shows the remaining time as a tag instead of plain
 * text.
 */
const urgentDays = 7;

/**
 * The typed text goes through the same normalizing, otherwise the two would not match. Label and
 * reason are joined, so one search covers both.
 */
const searchKey = remember<BinEntry, string>(({ label, why }) =>
  normalizeForSearch(`${label} ${why}`),
);

interface RecycleBinScreenProps {
  /** Newest first. */
  recs: readonly BinEntry[];
  /** What the screen calls a kind of record; unknown ones go by their own name. */
  kindLabel: (kind: string) => string;
  /**
   * Answers at once; when it is not ok, its reason is shown to the user as it stands.
   */
  onRestore: (entryId: string) => Answer;
}

/** Whatever was deleted in the last months, and the way back. */
export function RecycleBinScreen({ recs, kindLabel, onRestore }: RecycleBinScreenProps) {
  const [search, setSearch] = useState("");
  const [kind, setKind] = useState("all");
  const [shown, setShown] = useState(firstPage);
  // Reasons by entry id, so that several rows can each show their own.
  const [refusals, setRefusals] = useState<Readonly<Record<string, string>>>({});
  // A Set keeps the order of insertion, so the kinds stand as they first occur in `recs`, whatever
  // the search has hidden.
  const kinds = useMemo(() => [...new Set(recs.map((entry) => entry.kind))], [recs]);
  // Its last entry may just have been restored.
  const shownKind = kinds.includes(kind) ? kind : "all";
  // Filtering keeps the order of `recs`, so the newest stay on top and the cut to `shown` drops
  // the oldest. A search that normalizes to nothing lets every entry of the kind through.
  const found = useMemo(() => {
    const wanted = normalizeForSearch(search);
    return recs.filter(
      (entry) =>
        (shownKind === "all" || entry.kind === shownKind) &&
        (!wanted || searchKey(entry).includes(wanted)),
    );
  }, [recs, shownKind, search]);

  const restore = (id: string) => {
    const answer = onRestore(id);
    if (!answer.ok) setRefusals({ ...refusals, [id]: answer.reason });
  };
  // Read once per drawing, so both places in the paragraph name the same number.
  const days = binRetentionDays();
  return (
    <div className="tx-stack">
      <Section label="سلة المحذوفات" heading>
        <p>
          المستندات والحسابات والأصناف والخزن وحركاتها، والصفقات والشحنات والشيكات والمواعيد والطلبات
          وبضاعة الأمانة وقوائم الأسعار لما تتمسح بتنزل هنا وتفضل <b>{days} يوم</b>. تقدر ترجعها في أي
          وقت خلال المدة. بعد {days} يوم بتتمسح نهائي لوحدها، الأقدم الأول. السلة بتتحفظ في النسخة
          الاحتياطية كمان. عدد العناصر: <b>{recs.length}</b>
        </p>
        <TextField
          label="ابحث في السلة"
          type="search"
          value={search}
          onChange={(text) => {
            setSearch(text);
            // A new search starts with a short list again, even if the previous one had been
            // lengthened.
            setShown(firstPage);
          }}
        />
        {kinds.length > 1 && (
          <Chips
            label="النوع"
            value={shownKind}
            onChange={(value) => {
              // "all" shares this state with the real kinds, and the filter treats it as no
              // restriction. The chips are drawn only when there are at least two kinds to choose
              // from.
              setKind(value);
              setShown(firstPage);
            }}
            options={[
              { value: "all", label: "الكل" },
              ...kinds.map((value) => ({ value, label: kindLabel(value) })),
            ]}
          />
        )}
      </Section>
      <Section
        label={`المحذوفات (${found.length})`}
        heading
        actions={
          <SectionButton to="aud" variant="ghost">
            شوف سجل الحذف
          </SectionButton>
        }
      >
        {found.length === 0 && <Empty title="السلة فاضية. اللي يتمسح من دول هتلاقيه هنا." />}
        <Rows>
          {found.slice(0, shown).map((entry) => (
            <BinRow
              key={entry.id}
              entry={entry}
              kind={kindLabel(entry.kind)}
              refusal={refusals[entry.id]}
              onRestore={() => restore(entry.id)}
            />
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

/**
 * `kind` is the label already made for display, not the raw name in `entry.kind`.
 */
interface BinRowProps {
  entry: BinEntry;
  kind: string;
  refusal: string | undefined;
  onRestore: () => void;
}

/**
 * Keeps no state: the refusal comes from the screen above and is drawn below the row, inside the
 * same list item.
 */
function BinRow({ entry, kind, refusal, onRestore }: BinRowProps) {
  const { label, at, why } = entry;
  const daysLeft = binDaysLeft(entry);
  // Made once, because the same sentence appears either in the tag or as plain text.
  const left = `باقي ${daysLeft} يوم قبل المسح النهائي`;
  return (
    <li>
      <div className="tx-row">
        <span className="tx-body is-whole">
          <b data-nolang="1">{label}</b>
          <small>
            {kind}
            {" · اتمسح "}
            <bdi>{dateAndTime(at)}</bdi>
          </small>
          {why && (
            <small>
              السبب: <span data-nolang="1">{why}</span>
            </small>
          )}
          <small>{daysLeft <= urgentDays ? <Tag tone="wait">{left}</Tag> : left}</small>
        </span>
        <Button variant="secondary" compact onClick={onRestore}>
          استرجاع
        </Button>
      </div>
      {refusal && <Callout title={refusal} tone="bad" alert />}
    </li>
  );
}
