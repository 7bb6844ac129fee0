import { Glyph } from "../../core/icons/Glyph.tsx";
import { useLive } from "../../core/live.ts";
import { message } from "../../core/messages.ts";
import { Callout } from "../../kit/Callout.tsx";

/** Stays in sight while the page scrolls: the form that it answers may lie far below. */
export function Message() {
  const text = useLive(message);
  return (
    <div className="tx-message" aria-live="polite">
      {text && (
        <Callout title="تنبيه">
          {text}
          <button
            type="button"
            className="tx-iconbtn"
            aria-label="إخفاء"
            onClick={() => message.set("")}
          >
            <Glyph n="x" />
          </button>
        </Callout>
      )}
    </div>
  );
}
