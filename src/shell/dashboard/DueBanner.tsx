import { useParties } from "../../books/useBooks.ts";
import { hasRight } from "../../core/access/rights.ts";
import { useLive } from "../../core/live.ts";
import type { Due } from "../../core/records/due.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { daysUntilDue, dueDayLabel } from "../../core/values/dues.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { dueAlertDismissed, useDuesNow } from "../effects/dueAlerts.ts";
import { goToSection } from "../navigation/navigation.ts";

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
    <Callout
      title={`منبه: ${now.length} موعد مستحق أو متأخر`}
      tone="bad"
      alert
      actions={
        <>
          {canOpenDues && <PlainButton onClick={openBook}>فتح دفتر المواعيد</PlainButton>}
          <PlainButton variant="ghost" onClick={dismiss}>
            تجاهل
          </PlainButton>
        </>
      }
    >
      <p>
        {now.slice(0, 3).map((due, i) => (
          <span key={due.id}>
            {i > 0 && " | "}
            <DueInShort due={due} />
          </span>
        ))}
      </p>
      {canOpenDues && toRemind.length > 0 && (
        <small>{`${toRemind.length} عميل محتاج رسالة تذكير (حسب الفترة المحددة). افتح الدفتر واضغط واتساب تذكير.`}</small>
      )}
    </Callout>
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
      {isOpen && <span data-nolang="1">{byId.get(due.party)?.name}</span>}
      {isOpen && "، "}
      {dueDayLabel(daysUntilDue(due))})
    </>
  );
}
