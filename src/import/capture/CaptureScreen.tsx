import { type ReactNode, useEffect, useRef, useState } from "react";

import { aiErrorMessage } from "../../core/ai/aiErrorMessage.ts";
import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { good, type Tell } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Along, Answer } from "../../core/records/change.ts";
import type { CapturePlan, DirectPostRecord } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { FileButton } from "../../kit/FileButton.tsx";
import { Progress } from "../../kit/Progress.tsx";
import { useNewest } from "../useNewest.ts";
import type { PaperKind, PostedPaper } from "./captureEntries.ts";
import { buildCapturePlan } from "./capturePlan.ts";
import { CaptureReview, type CaptureTarget } from "./CaptureReview.tsx";
import { DirectPosts, PostedText } from "./DirectPosts.tsx";
import { KeySetup } from "./KeySetup.tsx";
import { paperKinds } from "./paperKinds.ts";
import { type PaperReading, readOnDevice, readWithAi } from "./readPaper.ts";

export type DirectAnswer = { ok: true; id: string } | { ok: false; reason: string };

interface CaptureScreenProps {
  parties: readonly Party[];
  gem: GeminiKey;
  setGem: (key: GeminiKey) => void;
  onMsg: Tell;
  /** The form shows a refusal itself. */
  onPost: (target: CaptureTarget, paper: PostedPaper, along: Along) => Answer;
  /** Invoices that pass every check are posted at once. */
  direct: boolean;
  inv: readonly StockItem[];
  cash: readonly CashBox[];
  /** Newest first. */
  dlog: readonly DirectPostRecord[];
  onDirect: (plan: CapturePlan) => DirectAnswer;
  onUndo: (recordId: string) => boolean;
}

type Method = "ai" | "local";

/** A photographed invoice or voucher: read, reviewed and posted to an account. */
export function CaptureScreen(props: CaptureScreenProps) {
  const { parties, gem, setGem, onMsg, onPost, direct, inv, cash, dlog, onDirect, onUndo } = props;
  const [method, setMethod] = useState<Method>(gem.k ? "ai" : "local");
  const [kind, setKind] = useState<PaperKind>("inv");
  /** Of the device's reading; the AI tells none. */
  const [progress, setProgress] = useState<number>();
  const [photo, setPhoto] = usePhotoAddress();
  const [reading, setReading] = useState<{ paper: PaperReading; reasons: string[]; at: number }>();
  const [error, setError] = useState("");
  const [posted, setPosted] = useState<{ id: string; text: ReactNode }>();

  const running = useRef<AbortController>(undefined);
  useEffect(() => () => running.current?.abort(), []);
  const isBusy = progress !== undefined;
  const books = useNewest({ parties, items: inv, boxes: cash, log: dlog });

  const postDirectly = (paper: PaperReading): string[] | undefined => {
    const answer = buildCapturePlan(paper, books.current, Date.now());
    if (!answer.ok) return answer.why;
    const answered = onDirect(answer.plan);
    if (!answered.ok) return [answered.reason];
    setPosted({ id: answered.id, text: <PostedText plan={answer.plan} /> });
    return undefined;
  };

  const read = async (photos: File[]) => {
    const [first] = photos;
    if (!first) return;
    const own = new AbortController();
    running.current = own;
    setError("");
    setPosted(undefined);
    setProgress(0);
    setPhoto(first);
    try {
      const paper =
        method === "ai"
          ? await readWithAi(photos, gem, own.signal)
          : await readOnDevice(
              first,
              parties,
              (share) => !own.signal.aborted && setProgress(share),
            );
      if (own.signal.aborted) return;
      const reasons = method === "ai" && direct ? postDirectly(paper) : [];
      if (paper.rtype === "invoice") setKind("inv");
      if (paper.rtype === "issue_voucher") setKind("out");
      if (reasons) setReading({ paper, reasons, at: Date.now() });
      else setPhoto(undefined);
    } catch (fault) {
      if (own.signal.aborted) return;
      setPhoto(undefined);
      setError(faultText(fault, method));
    }
    setProgress(undefined);
  };

  const close = () => {
    setReading(undefined);
    setPhoto(undefined);
  };
  const undo = (recordId: string) => {
    if (onUndo(recordId) && posted?.id === recordId) setPosted(undefined);
  };

  return (
    <>
      {!reading && (
        <Section label="تصوير فاتورة أو سند صرف" heading>
          {posted && (
            <Callout
              title="اتسجلت تلقائي ✓"
              tone="good"
              alert
              actions={
                <Button variant="secondary" compact onClick={() => undo(posted.id)}>
                  تراجع
                </Button>
              }
            >
              {posted.text}
            </Callout>
          )}
          {isBusy ? (
            <Progress
              label={
                method === "ai"
                  ? "بتتبعت لجوجل وبتتقرأ، استنى ثواني"
                  : `جاري القراءة… ${Math.round(progress * 100)}% على الجهاز`
              }
              value={method === "ai" ? undefined : Math.max(6, progress * 100)}
            />
          ) : (
            <div className="tx-shoot">
              <FileButton
                accept="image/*"
                capture="environment"
                variant={undefined}
                className="is-two"
                onFiles={(photos) => void read(photos)}
              >
                تصوير بالكاميرا
                <small>صفحة واحدة</small>
              </FileButton>
              <FileButton
                accept="image/*"
                multiple
                className="is-two"
                onFiles={(photos) => void read(photos)}
              >
                اختيار من المعرض
                <small>تقدر تختار كذا صفحة مرة واحدة</small>
              </FileButton>
            </div>
          )}
          {error && (
            <Callout title="تنبيه" alert>
              {error}
            </Callout>
          )}
          <p>
            صوّر الورقة (مطبوعة أو بخط اليد) أو اختار صورتها. البرنامج يقرأ البنود ويملأها، وانت
            بتراجع كل حاجة قبل التسجيل على حساب العميل أو المورد.
          </p>
          <ChoiceRow
            label="طريقة القراءة"
            value={method}
            onChange={setMethod}
            options={[
              { value: "ai", label: "ذكاء اصطناعي (يدعم خط اليد، بإنترنت)" },
              { value: "local", label: "على الجهاز (مطبوع فقط، بدون إنترنت)" },
            ]}
          />
          <ChoiceRow label="نوع الورقة" value={kind} onChange={setKind} options={paperKinds} />
          {method === "ai" && !gem.k && (
            <Callout title="محتاج مفتاح مرة واحدة" tone="note">
              اضغط "إعداد القراءة الذكية" تحت واتبع الخطوات.
            </Callout>
          )}
          <KeySetup
            gem={gem}
            isNeeded={method === "ai" && !gem.k}
            onSave={(key) => {
              setGem(key);
              setMethod(key.k ? "ai" : "local");
              onMsg(good("تم حفظ إعداد القراءة الذكية", 2500));
            }}
          />
        </Section>
      )}
      {!reading && direct && <DirectPosts log={dlog} onUndo={undo} />}
      {reading && (
        <CaptureReview
          key={reading.at}
          paper={reading.paper}
          reasons={reading.reasons}
          photo={photo}
          kind={kind}
          onKind={setKind}
          parties={parties}
          inv={inv}
          onPost={(target, paper, told) => {
            const answer = onPost(target, paper, { done: told, forMs: 3000 });
            if (answer.ok) close();
            return answer;
          }}
          onCancel={close}
        />
      )}
    </>
  );
}

const faultText = (fault: unknown, method: Method) => {
  const code = fault instanceof Error ? fault.message : "";
  if (code === "img" || method === "local")
    return "تعذرت قراءة الصورة. جرّب صورة أوضح أو أدخل الحركة يدويا.";
  return aiErrorMessage(code);
};

/** An address that shows the photo. The one before is released, the last one with the screen. */
function usePhotoAddress() {
  const [address, setAddress] = useState("");
  useEffect(() => () => URL.revokeObjectURL(address), [address]);
  const show = (photo: Blob | undefined) => setAddress(photo ? URL.createObjectURL(photo) : "");
  return [address, show] as const;
}
