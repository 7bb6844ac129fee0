import { useEffect } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { Callout } from "../../kit/Callout.tsx";

interface ToolMessagesProps {
  error: string;
  setError: (text: string) => void;
  status: string;
  setStatus: (text: string) => void;
}

const statusMs = 5000;

/** Both stay in sight wherever the page is scrolled to: the form that they answer may lie far below. */
export function ToolMessages({ error, setError, status, setStatus }: ToolMessagesProps) {
  useEffect(() => {
    if (!status) return undefined;
    const timer = setTimeout(() => setStatus(""), statusMs);
    return () => clearTimeout(timer);
  }, [status, setStatus]);
  return (
    <>
      <div className="tx-message" data-noexp>
        {error && (
          <Callout alert title={error}>
            <button
              type="button"
              className="tx-iconbtn"
              aria-label="إخفاء"
              onClick={() => setError("")}
            >
              <Glyph n="x" />
            </button>
          </Callout>
        )}
      </div>
      <output className="tx-message is-brief" data-noexp>
        {status && (
          <Callout tone="good" title="تنبيه">
            {status}
          </Callout>
        )}
      </output>
    </>
  );
}
