import { useState } from "react";

import { GeminiKeyEntry, untilClosedText } from "../../core/ai/GeminiKeyEntry.tsx";
import { type GeminiKey, geminiKeyPage } from "../../core/ai/geminiRequest.ts";
import { Button } from "../../core/forms/Button.tsx";
import { openExternal } from "../../core/host/openExternal.ts";
import { canKeepSecrets } from "../../core/storage/secretStore.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";

interface GeminiKeyCardProps {
  gem: GeminiKey;
  setGem: (key: GeminiKey) => void;
  /** The user accepted the terms. */
  aiOk: boolean;
  /** Absent while the assistant may not be opened. */
  onOpenAssistant: (() => void) | undefined;
}

export function GeminiKeyCard({ gem, setGem, aiOk, onOpenAssistant }: GeminiKeyCardProps) {
  const [isSavedNow, setSavedNow] = useState(false);
  const [isChanging, setChanging] = useState(false);
  const hasKey = gem.k !== "";
  const save = (key: GeminiKey) => {
    setGem(key);
    setSavedNow(true);
    setChanging(false);
  };
  const erase = () => {
    setGem({ k: "", m: "" });
    setSavedNow(false);
  };
  return (
    <Group label="الذكاء الاصطناعي (مفتاح جوجل Gemini)" heading>
      {hasKey && !isChanging ? (
        <>
          <Callout
            tone="note"
            title={canKeepSecrets() ? "المفتاح محفوظ على الجهاز ده ✓" : untilClosedText}
          >
            <span>
              {aiOk ? "المساعد الذكي شغال." : "فاضل توافق على الشروط من شاشة المساعد الذكي."}
            </span>{" "}
            <span>المفتاح مش بيدخل في النسخ الاحتياطي ولا المزامنة.</span>
          </Callout>
          {isSavedNow && canKeepSecrets() && (
            <output className="tx-ai-done">✓ تم حفظ المفتاح</output>
          )}
          <div className="tx-actions">
            {onOpenAssistant && (
              <Button variant="secondary" onClick={onOpenAssistant}>
                افتح المساعد الذكي
              </Button>
            )}
            <Button variant="secondary" onClick={() => setChanging(true)}>
              تغيير المفتاح
            </Button>
            <Button variant="ghost" onClick={erase}>
              مسح المفتاح من الجهاز
            </Button>
          </div>
        </>
      ) : (
        <>
          <Callout
            tone="note"
            title={hasKey ? "الصق المفتاح الجديد" : "مفيش مفتاح محفوظ"}
            actions={
              <button
                type="button"
                className="tx-link"
                dir="ltr"
                onClick={() => openExternal(`https://${geminiKeyPage}`)}
              >
                {geminiKeyPage}
              </button>
            }
          >
            افتح صفحة جوجل لمفاتيح Gemini من الرابط، اعمل مفتاح وانسخه، وارجع هنا اضغط الزرار
            الكبير.
          </Callout>
          <GeminiKeyEntry setGem={save} />
        </>
      )}
    </Group>
  );
}
