import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { dateAndTime } from "../../core/language/dayTexts.ts";
import type { CapturePlan, DirectPostRecord } from "../../core/records/imports.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";

interface DirectPostsProps {
  /** Newest first. */
  log: readonly DirectPostRecord[];
  onUndo: (recordId: string) => void;
}

/** The last invoices that were posted by themselves, each with the way back. */
export function DirectPosts({ log, onUndo }: DirectPostsProps) {
  const live = log.filter(({ undone }) => !undone).slice(0, 5);
  if (live.length === 0) return null;
  return (
    <Section label="آخر التسجيلات التلقائية" heading>
      <Rows>
        {live.map((record) => (
          <DirectPost key={record.id} record={record} onUndo={onUndo} />
        ))}
      </Rows>
    </Section>
  );
}

/** What was posted, to whom and for how much. */
export function PostedText({ plan }: { plan: CapturePlan }) {
  const { no, mode, pname, total, cur } = plan;
  return (
    <>
      {no ? `اتسجلت فاتورة رقم ${no}` : "اتسجلت فاتورة"}
      {mode === "cash" && <span>{" كاش"}</span>}
      {pname && (
        <>
          {" على حساب "}
          <bdi data-nolang="1">{pname}</bdi>
        </>
      )}
      {" بمبلغ "}
      <Sum value={formatMoney(total)} unit={currencySymbol(cur)} />
      {mode === "cash" && <span>{": دخلت الخزينة واتخصمت من المخزن"}</span>}
    </>
  );
}

interface DirectPostProps {
  record: DirectPostRecord;
  onUndo: (recordId: string) => void;
}

function DirectPost({ record, onUndo }: DirectPostProps) {
  const { id, mode, pname, no, at, total, cur } = record;
  return (
    <Row
      title={
        <>
          <span>{mode === "cash" ? "كاش" : "آجل"}</span>
          {pname && (
            <>
              {" - "}
              <bdi data-nolang="1">{pname}</bdi>
            </>
          )}
        </>
      }
      small={
        <>
          {no && <span>{`فاتورة ${no} - `}</span>}
          <bdi className="tx-n">{dateAndTime(at)}</bdi>
        </>
      }
      end={<Sum value={formatMoney(total)} unit={currencySymbol(cur)} />}
      endSmall={
        <Button variant="ghost" compact onClick={() => onUndo(id)}>
          تراجع
        </Button>
      }
    />
  );
}
