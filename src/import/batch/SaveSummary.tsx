import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { Party } from "../../core/records/party.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { BatchSaveSummary } from "./batchEvent.ts";

interface SaveSummaryProps {
  summary: BatchSaveSummary;
  parties: readonly Party[];
  onClose: () => void;
}

/** What was saved, where it is, and the way there. */
export function SaveSummary({ summary, parties, onClose }: SaveSummaryProps) {
  const { n, accts, led, cash, stk, names, ids } = summary;
  const missing = ids.filter((id) => !findRecord(parties, id)).length;
  const kinds = [
    led > 0 && `${formatCount(led)} عميل/مورد`,
    cash > 0 && `${formatCount(cash)} خزينة`,
    stk > 0 && "مخزن",
  ].filter((text) => text !== false);
  const way = (count: number, section: SectionId, text: string) =>
    count > 0 && (
      <SectionButton to={section} compact>
        {text}
      </SectionButton>
    );
  return (
    <Callout
      title="تم الحفظ"
      tone="good"
      alert
      actions={
        <>
          {way(led, "home", "افتح العملاء")}
          {way(cash, "cash", "افتح الخزينة")}
          {way(stk, "inv", "افتح المخزون")}
          <PlainButton variant="ghost" compact onClick={onClose}>
            تمام
          </PlainButton>
        </>
      }
    >
      <p>
        {`اتحفظ ${formatCount(n)} صف على ${formatCount(accts)} حساب`}
        {" ("}
        {kinds.map((text, index) => (
          <span key={text}>
            {index > 0 && "، "}
            <span>{text}</span>
          </span>
        ))}
        {")."}
      </p>
      <p data-nolang="1">
        {names.join("، ")}
        {accts > names.length && " ..."}
      </p>
      {ids.length > 0 && (
        <p>
          {missing === 0
            ? "اتأكدت: كل حسابات العملاء/الموردين ظاهرة في القوائم."
            : `تحذير: ${formatCount(missing)} حساب مش ظاهر في القائمة لسه. قفل البرنامج وافتحه وبلغني لو لسه مش ظاهر.`}
        </p>
      )}
    </Callout>
  );
}
