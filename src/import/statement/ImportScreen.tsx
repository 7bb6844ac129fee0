import { useEffect, useRef, useState } from "react";

import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import type { Answer } from "../../core/records/change.ts";
import type { ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { FileButton } from "../../kit/FileButton.tsx";
import { Progress } from "../../kit/Progress.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { splitLines } from "../readers/splitLines.ts";
import { useNewest } from "../useNewest.ts";
import { type ChosenAccount, withName } from "./AccountFields.tsx";
import {
  fileFaultText,
  openSheet,
  photoFaultText,
  readImportFile,
  readSheetRows,
  readStatementPhoto,
  type StatementReading,
} from "./readStatement.ts";
import { StatementReview, type StatementTarget } from "./StatementReview.tsx";

interface ImportScreenProps {
  parties: readonly Party[];
  gem: GeminiKey;
  /** Name of our own business. */
  business: string;
  /** The review shows a refusal itself. */
  onImport: (target: StatementTarget, rows: readonly ImportRow[]) => Answer;
}

type Source = "xl" | "img" | "paste";

const sources: { value: Source; label: string }[] = [
  { value: "xl", label: "ملف إكسل أو PDF" },
  { value: "img", label: "صورة كشف أو فاتورة" },
  { value: "paste", label: "لصق من إكسل" },
];

/** One statement into one account: read, reviewed row by row, then posted. */
export function ImportScreen({ parties, gem, business, onImport }: ImportScreenProps) {
  const [source, setSource] = useState<Source>("xl");
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState("");
  const [done, setDone] = useState("");
  const [pasted, setPasted] = useState("");
  /** `at` makes each reading a review of its own. */
  const [reading, setReading] = useState<StatementReading & { at: number; sheet: number }>();

  const [account, setAccount] = useState<ChosenAccount>(() => ({
    name: "",
    id: "new",
    isChosen: false,
    cur: baseCurrency,
    sup: false,
    skip: true,
  }));

  const newestParties = useNewest(parties);
  const running = useRef<AbortController>(undefined);
  useEffect(() => () => running.current?.abort(), []);

  /** Only the newest reading shows; the one before it ends, and with it what it would still send. */
  const read = async (
    work: (signal: AbortSignal) => Promise<StatementReading>,
    faultText: (fault: unknown) => string,
    sheet = 0,
  ) => {
    running.current?.abort();
    const own = new AbortController();
    running.current = own;
    setIsBusy(true);
    setError("");
    try {
      const next = await work(own.signal);
      if (own.signal.aborted) return;
      setReading({ ...next, at: Date.now(), sheet });
      setAccount((now) => {
        const read = { ...now, cur: next.currency || now.cur, isChosen: false };
        // Without a name of its own it goes where the last one went, whose account may have been opened only then.
        const isKept = !next.name && (now.id !== "new" || now.isChosen);
        return isKept ? read : withName(read, next.name || now.name, newestParties.current);
      });
      setDone("");
    } catch (fault) {
      if (!own.signal.aborted) setError(faultText(fault));
    }
    if (running.current === own) setIsBusy(false);
  };

  const readFile = ([file]: File[]) =>
    file && void read((signal) => readImportFile(file, gem, signal), fileFaultText);
  const readPhoto = ([photo]: File[]) => {
    if (!photo) return;
    if (gem.k.trim()) void read((signal) => readStatementPhoto(photo, gem, signal), photoFaultText);
    else
      setError(
        "قراءة الصور محتاجة مفتاح القراءة الذكية. من الإعدادات ادخل المفتاح، أو استخدم ملف إكسل.",
      );
  };
  const readPasted = () =>
    void read(async (signal) => {
      const sheet = { name: "", rows: splitLines(pasted) };
      return { ...(await readSheetRows(sheet, "", gem, signal)), sheets: [] };
    }, fileFaultText);
  const chooseSheet = (place: number) => {
    const sheets = reading?.sheets ?? [];
    const sheet = sheets[place];
    if (!sheet) return;
    const open = async (signal: AbortSignal) => ({
      ...(await openSheet(sheet, gem, signal)),
      sheets,
    });
    void read(open, fileFaultText, place);
  };

  const confirm = (target: StatementTarget, rows: readonly ImportRow[]) => {
    const answer = onImport(target, rows);
    if (!answer.ok) return answer;
    const count = formatCount(rows.length);
    setDone(
      "id" in target
        ? `تم إضافة ${count} حركة على حساب ${findRecord(parties, target.id)?.name ?? ""}.`
        : `تم إضافة ${count} حركة على حساب جديد: ${target.name}.`,
    );
    setReading(undefined);
    setAccount((now) => ({ ...now, isChosen: false }));
    setPasted("");
    document.querySelector(".tx-main")?.scrollIntoView();
    return answer;
  };

  return (
    <>
      <Section label="استيراد كشف حساب (PDF أو إكسل أو صورة)" heading>
        {done && (
          <Callout title="تم" tone="good" alert>
            {done}
          </Callout>
        )}
        <p>
          اختار مصدر الكشف. الذكاء الاصطناعي يقرأه ويفهم الأعمدة والأرقام، وبعدين يعرضه عليك الأول. بعد
          ما تراجع، تقدر تضيفه على حساب عميل موجود أو تعمل حساب جديد. مفيش حاجة بتتسجل غير لما تدوس
          زرار التأكيد.
        </p>
        <ChoiceRow
          label="المصدر"
          value={source}
          onChange={(next) => {
            setSource(next);
            setError("");
          }}
          options={sources}
        />
        {source === "xl" && (
          <FileButton accept="" wide onFiles={readFile}>
            اختار ملف إكسل (xlsx أو xls) أو csv أو PDF
          </FileButton>
        )}
        {source === "img" && (
          <FileButton accept="image/*" wide onFiles={readPhoto}>
            صوّر صفحة الكشف أو اختار صورتها (القراءة بالذكاء الاصطناعي)
          </FileButton>
        )}
        {source === "paste" && (
          <>
            <TextField
              label="الصق صفوف الشيت هنا"
              placeholder="الصق الصفوف المنسوخة من إكسل"
              rows={5}
              value={pasted}
              onChange={setPasted}
            />
            <Button disabled={!pasted.trim()} onClick={readPasted}>
              قراءة الصفوف
            </Button>
          </>
        )}
        {isBusy && <Progress label="جاري القراءة..." />}
        {error && (
          <Callout title="مشكلة" alert>
            {error}
          </Callout>
        )}
      </Section>
      {reading && (
        <StatementReview
          key={reading.at}
          reading={reading}
          sheet={reading.sheet}
          onSheet={chooseSheet}
          parties={parties}
          business={business}
          account={account}
          onAccount={setAccount}
          onConfirm={confirm}
        />
      )}
    </>
  );
}
