import { Callout } from "../../kit/Callout.tsx";
import type { Party } from "../records/party.ts";
import { trustLevel } from "../values/balances.ts";

const levels = {
  r: {
    tone: "bad",
    title: "⚠ تحذير خطر قبل التعامل",
    text: "الحساب ده في القائمة الحمراء عندك.",
  },
  y: { tone: "warn", title: "⚠ تنبيه قبل التعامل", text: "الحساب ده تحت المراقبة عندك." },
} as const;

/** What the user noted down about a party on the red list or under watch, for his eyes only; nothing for all others. */
export function PartyWarning({ c }: { c: Party }) {
  const level = trustLevel(c);
  if (level !== "r" && level !== "y") return null;
  const { tone, title, text } = levels[level];
  const { name, warn, wdt, wsrc } = c;
  return (
    <div className={`tx-warn ${level}`} role="alert" data-noexp>
      <Callout
        tone={tone}
        title={
          <>
            {title}
            {": "}
            <span data-nolang="1">{name}</span>
          </>
        }
      >
        {warn ? (
          <p className="tx-lines-kept" data-nolang="1">
            {warn}
          </p>
        ) : (
          <p>{text}</p>
        )}
        <small>
          {"تصنيف سجلته أنت"}
          {wdt && ` بتاريخ ${wdt}`}
          {wsrc && " · المصدر: "}
          {wsrc && <span data-nolang="1">{wsrc}</span>}
          {". التطبيق مش بيتحقق منها من نفسه."}
        </small>
      </Callout>
    </div>
  );
}
