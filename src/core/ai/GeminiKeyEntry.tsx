/*
 * A small form takes a Gemini key either by one press that reads the clipboard or through a text
 * field with its own button. Both ways end in `save`, which trims the text, tests its shape and
 * hands it up through `setGem`; the component itself writes nothing to storage. One status line
 * tells of success or refusal.
 */
import { useState } from "react";

import { TextField } from "../../kit/TextField.tsx";
import { Button } from "../forms/Button.tsx";
import { Glyph } from "../icons/Glyph.tsx";
import { canKeepSecrets } from "../storage/secretStore.ts";
import type { GeminiKey } from "./geminiRequest.ts";

interface GeminiKeyEntryProps {
  setGem?: (key: GeminiKey) => void;
  onDone?: () => void;
}

export const untilClosedText =
  "المفتاح هيفضل لحد ما تقفل الصفحة: المتصفح بيحفظ المفاتيح على عناوين https بس.";

/** Where the terms are still to be accepted. */
export const keySavedText = () =>
  canKeepSecrets()
    ? "✓ تم حفظ المفتاح على الجهاز ده. المساعد الذكي جاهز، وافق على شروط الاستخدام تحت وابدأ."
    : untilClosedText;

/**
 * Tests the shape only, not whether the service accepts the key: 20 characters pass, 19 do not,
 * and a space inside fails at any length.
 */
const keyPattern = /^[A-Za-z0-9._-]{20,}$/;

/** Takes the user's key from the clipboard or a field and hands it to its protected place. */
export function GeminiKeyEntry({ setGem, onDone }: GeminiKeyEntryProps) {
  // Holds only what is typed; a pasted key goes straight to `save` without showing in the field.
  const [text, setText] = useState("");
  const [status, setStatus] = useState({ isGood: false, message: "" });
  const refuse = (message: string) => setStatus({ isGood: false, message });

  const save = (typed: string) => {
    // A copied key may bring a line break along, which `keyPattern` would refuse.
    const key = typed.trim();
    if (!keyPattern.test(key))
      return refuse(
        "ده مش شكل مفتاح صحيح. المفتاح حروف وأرقام من غير مسافات، وطوله أكتر من 20 حرف.",
      );
    setGem?.({ k: key, m: "" });
    setText("");
    setStatus({
      isGood: true,
      message: canKeepSecrets()
        ? "✓ تم حفظ المفتاح على الجهاز ده بس. المساعد الذكي جاهز."
        : untilClosedText,
    });
    onDone?.();
  };

  const paste = async () => {
    let copied: string;
    try {
      // On a page without a secure address `navigator.clipboard` is undefined, and that TypeError
      // lands in the same catch as a denied permission.
      copied = await navigator.clipboard.readText();
    } catch {
      return refuse(
        "الجهاز منعني أقرأ الحافظة. دوس مطولا في الخانة اللي تحت واختار لصق وبعدين احفظ.",
      );
    }
    if (copied.trim()) save(copied);
    else refuse("الحافظة فاضية. انسخ المفتاح الأول وارجع اضغط الزرار.");
  };

  return (
    <div className="tx-ai-key">
      <Button wide onClick={() => void paste()}>
        <Glyph n="clip" />
        لصق المفتاح من الحافظة وحفظ
      </Button>
      <TextField label="أو الصق المفتاح هنا" value={text} onChange={setText} spellCheck={false} />
      <Button variant="secondary" wide disabled={!text.trim()} onClick={() => save(text)}>
        حفظ المفتاح
      </Button>
      <div>
        <output className={status.isGood ? "tx-ai-done" : "tx-ai-err"}>{status.message}</output>
        <small>
          {canKeepSecrets()
            ? "المفتاح بيتخزن على الجهاز ده بس ومش بيدخل في النسخ الاحتياطي ولا المزامنة."
            : untilClosedText}
        </small>
      </div>
    </div>
  );
}
