import type { HealthFinding } from "../../core/records/health.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";

export interface FindingCardProps {
  finding: HealthFinding;
  onFix: (fix: "empty") => void;
  onOpen: (partyId: string) => void;
}

export const FindingCard = ({ finding, onFix, onOpen }: FindingCardProps) => {
  const { id, title, sev, why, how, items, fix } = finding;
  const isOfNames = id !== "backup"; // which tells the age of the last one
  return (
    <article className="tx-finding">
      <header className="tx-head">
        <b className="tx-head-text">{title}</b>
        {sev === "bad" ? <Tag tone="out">مهم</Tag> : <Tag tone="wait">للمراجعة</Tag>}
      </header>
      <small>{why}</small>
      <p>
        <b>الحل:</b> <span>{how}</span>
      </p>
      {items.length > 0 && (
        <Rows>
          {items.map(({ t, v, pid }, index) => (
            <Row
              // Two accounts may bear one name: the finding may be just that.
              key={`${pid ?? t}-${index}`}
              title={<span data-nolang={isOfNames ? "1" : undefined}>{t}</span>}
              small={v}
              end={
                pid && (
                  <PlainButton variant="ghost" compact onClick={() => onOpen(pid)}>
                    افتح
                  </PlainButton>
                )
              }
            />
          ))}
        </Rows>
      )}
      {fix && (
        <div className="tx-actions">
          {/* The kit's own button: nothing is lost that could not be taken back, so no PIN is asked for. */}
          <PlainButton variant="secondary" onClick={() => onFix(fix)}>
            احذف الحركات الفاضية
          </PlainButton>
        </div>
      )}
    </article>
  );
};
