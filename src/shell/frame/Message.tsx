import { Glyph } from "../../core/icons/Glyph.tsx";
import { useLive } from "../../core/live.ts";
import { message, showMessage } from "../../core/messages.ts";
import { Callout } from "../../kit/Callout.tsx";
import { classes } from "../../kit/classes.ts";

const tones = { done: "good", plain: "note", refused: "warn" } as const;

/**
 * Stays in sight while the page scrolls: the form that it answers may lie far below. What went well or is under way
 * lies on the header's line, so that nothing moves under the finger; only a refusal takes room.
 */
export function Message() {
  const { text, tone } = useLive(message);
  const isBrief = tone !== "refused" && text.length < 90;
  return (
    <div className={classes("tx-message", isBrief && "is-brief")} aria-live="polite" data-noexp>
      {text && (
        <Callout title="تنبيه" tone={tones[tone]}>
          {text}
          <button
            type="button"
            className="tx-iconbtn"
            aria-label="إخفاء"
            onClick={() => showMessage("")}
          >
            <Glyph n="x" />
          </button>
        </Callout>
      )}
    </div>
  );
}
