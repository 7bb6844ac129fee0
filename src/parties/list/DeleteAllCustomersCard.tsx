import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Button } from "../../core/forms/Button.tsx";
import type { Told } from "../../core/messages.ts";
import { saveFile } from "../../core/paper/outlets.ts";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { formatCount, sumBy } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Unfold } from "../../kit/Unfold.tsx";

interface DeleteAllCustomersCardProps {
  customers: readonly Party[];
  /** A PIN for deletions is set on this device. */
  hasPin: boolean;
  /** So many deleted accounts fit into the recycle bin. */
  binLimit: number;
  /** The whole books as text. */
  getBackup: () => Promise<string>;
  onRun: () => boolean;
}

const phrase = "nzyu dv eggnbaw";
const notSaved = "مفيش حذف حصل: نسخة الأمان ما اتحفظتش. احفظها الأول وجرّب تاني.";

type Step = "closed" | "open" | "saving" | "asking";

/** For a business that starts its customers' book afresh: a copy first, then every account at once. */
export function DeleteAllCustomersCard(props: DeleteAllCustomersCardProps) {
  const { customers, hasPin, binLimit, getBackup, onRun } = props;
  const [step, setStep] = useState<Step>("closed");
  const [typed, setTyped] = useState("");
  const [message, setMessage] = useState("");
  if (!hasRight("del")) return null;

  const close = (text = "") => {
    setStep("closed");
    setTyped("");
    setMessage(text);
  };
  const remove = () => {
    const count = customers.length;
    close(onRun() ? deletedText(count, binLimit) : "");
  };
  const save = async () => {
    setStep("saving");
    setMessage("");
    let saved: Told | undefined;
    try {
      saved = await saveFile(safetyFileName(new Date()), "application/json", await getBackup());
    } catch {
      // There is no copy, as when it is refused.
    }
    if (saved?.tone !== "done") {
      setStep("open");
      setMessage(notSaved);
    } else if (saved.text) remove();
    // Phone and browser don't tell whether the file was kept.
    else setStep("asking");
  };
  return (
    <Unfold title="حذف كل العملاء مرة واحدة">
      {customers.length === 0 && !message && <p>مفيش عملاء.</p>}
      {customers.length > 0 && !hasPin && (
        <p>الخطوة دي محتاجة رقم سري للحذف. فعّله الأول من الإعدادات (رقم سري للحذف والمسح).</p>
      )}
      {customers.length > 0 && step === "closed" && (
        <div className="tx-actions">
          <Button
            variant="danger"
            disabled={!hasPin}
            onClick={() => {
              setStep("open");
              setMessage("");
            }}
          >
            {`حذف كل العملاء (${formatCount(customers.length)})...`}
          </Button>
        </div>
      )}
      {step !== "closed" && <Warning customers={customers} />}
      {(step === "open" || step === "saving") && (
        <>
          <TextField label={`اكتب (${phrase}) للتأكيد`} value={typed} onChange={setTyped} />
          <div className="tx-actions">
            <Button
              variant="danger"
              busy={step === "saving"}
              disabled={typed.trim() !== phrase}
              onClick={() => void save()}
            >
              تأكيد حذف كل العملاء
            </Button>
            <PlainButton variant="ghost" disabled={step === "saving"} onClick={() => close()}>
              إلغاء
            </PlainButton>
          </div>
        </>
      )}
      {step === "asking" && (
        <Callout
          title="نسخة الأمان اتحفظت؟"
          alert
          actions={
            <>
              <Button variant="danger" onClick={remove}>
                أيوه، الملف اتحفظ، كمّل الحذف
              </Button>
              <PlainButton variant="ghost" onClick={() => close(notSaved)}>
                لأ، الغي الحذف
              </PlainButton>
            </>
          }
        >
          البرنامج مش قادر يتأكد إن نسخة الأمان اتحفظت فعلا. لو الحفظ اتلغى أو ما ظهرش الملف، الغي
          الحذف.
        </Callout>
      )}
      {message && (
        <Callout tone={message.startsWith("اتحذف") ? "good" : "bad"} title={message} alert />
      )}
    </Unfold>
  );
}

function Warning({ customers }: { customers: readonly Party[] }) {
  const entries = sumBy(customers, ({ e }) => e.length);
  const unsettled = customers.filter((party) => Math.abs(partyBalance(party)) > 0.004).length;
  return (
    <Callout tone="bad" title="تحذير: هتحذف كل العملاء">
      <p>
        {`العدد: ${formatCount(customers.length)} عميل، وحركاتهم: ${formatCount(entries)} حركة، منهم ${formatCount(unsettled)} عميل عليه رصيد غير صفر.`}
      </p>
      <p>
        هيتحذف حساب العميل وحركاته بس. الموردين والفواتير والسندات والخزينة والمخزون والشيكات مش
        هتتمس.
      </p>
      <p>
        قبل الحذف البرنامج هيحفظ نسخة احتياطية كاملة بتاريخ اللحظة دي (لو اتلغى الحفظ مفيش حذف).
        وكمان الحسابات المحذوفة بتروح سلة المحذوفات وتقدر ترجّعها منها.
      </p>
    </Callout>
  );
}

/** Tabrixo-قبل-حذف-كل-العملاء-2025-3-7-9-5.json */
export function safetyFileName(now: Date): string {
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()];
  return `Tabrixo-قبل-حذف-كل-العملاء-${[...day, now.getHours(), now.getMinutes()].join("-")}.json`;
}

const deletedText = (count: number, binLimit: number) =>
  count > binLimit
    ? `اتحذف ${formatCount(count)} عميل. نسخة الأمان اتحفظت قبل الحذف، وكمان ${formatCount(binLimit)} حساب منهم في سلة المحذوفات.`
    : `اتحذف ${formatCount(count)} عميل. نسخة الأمان اتحفظت قبل الحذف، وكمان الحسابات في سلة المحذوفات.`;
