import { useParties } from "../../books/useBooks.ts";
import { hasRight } from "../../core/access/rights.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { useLive } from "../../core/live.ts";
import type { Due } from "../../core/records/due.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { daysUntilDue, dueDayLabel } from "../../core/values/dues.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { dueAlertDismissed, useDuesNow } from "../effects/dueAlerts.ts";
import { goToSection } from "../navigation/navigation.ts";

/** The first of the notices: what is due now, in one red line. */
export function DueBanner({ canOpenDues }: { canOpenDues: boolean }) {
  const { now, toRemind } = useDuesNow();
  const isDismissed = useLive(dueAlertDismissed);
  if (isDismissed || now.length === 0) return null;
  const dismiss = () => dueAlertDismissed.set(true);
  const openBook = () => {
    dismiss();
    goToSection("due");
  };
  return (
    <div className="tx-notice is-alarm" role="alert">
      <button type="button" disabled={!canOpenDues} onClick={openBook}>
        <NavIcon n="coll" />
        <span>
          <b>{`منبه: ${now.length} موعد مستحق أو متأخر`}</b>
          <small>
            {now.slice(0, 3).map((due, i) => (
              <span key={due.id}>
                {i > 0 && " | "}
                <DueInShort due={due} />
              </span>
            ))}
            {canOpenDues && toRemind.length > 0 && (
              <span>
                {" | "}
                {`${toRemind.length} عميل محتاج رسالة تذكير (حسب الفترة المحددة). افتح الدفتر واضغط واتساب تذكير.`}
              </span>
            )}
          </small>
        </span>
      </button>
      <button
        type="button"
        className="tx-iconbtn"
        aria-label="تجاهل"
        title="تجاهل"
        onClick={dismiss}
      >
        <Glyph n="x" />
      </button>
    </div>
  );
}

function DueInShort({ due }: { due: Due }) {
  const { byId } = useParties();
  // Who may not see the accounts sees that something is due, not how much and from whom.
  const isOpen = hasRight("parties");
  const amount = isOpen
    ? `${formatMoney(due.amt)} ${currencySymbols[due.cur] ?? ""}`.trim()
    : "••••";
  return (
    <>
      {due.dir === "in" ? "لينا" : "علينا"} <bdi>{amount}</bdi> (
      {isOpen && <bdi data-nolang="1">{byId.get(due.party)?.name}</bdi>}
      {isOpen && "، "}
      {dueDayLabel(daysUntilDue(due))})
    </>
  );
}
