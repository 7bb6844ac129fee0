import { useEffect, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { dateAndTime } from "../../core/language/dayTexts.ts";
import type { ErrorRecord, HealthFinding, HealthFixRecord } from "../../core/records/health.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { FindingCard, type FindingCardProps } from "./FindingCard.tsx";

interface HealthCenterScreenProps extends Omit<FindingCardProps, "finding"> {
  /** Findings of the last scan; nothing when they were found before the start. Its time is kept, 0 for none. */
  finds: readonly HealthFinding[] | undefined;
  at: number;
  errs: readonly ErrorRecord[];
  fixes: readonly HealthFixRecord[];
  onScan: () => Promise<void>;
  onUndoFix: (fix: HealthFixRecord) => void;
  onClearErrs: () => void;
}

/** What the program found wrong in the books, in plain words, and what it can mend itself. */
export function HealthCenterScreen(props: HealthCenterScreenProps) {
  const { finds, at, errs, fixes, onScan, onFix, onUndoFix, onOpen, onClearErrs } = props;
  const [isScanning, setScanning] = useState(false);
  const scan = async () => {
    setScanning(true);
    await onScan();
    setScanning(false);
  };
  const isUnknown = finds === undefined;
  useEffect(() => {
    if (isUnknown) void onScan();
  }, [isUnknown, onScan]);
  return (
    <>
      <Section label="مركز الفحص والصحة" heading>
        <p>
          بيفحص كل بياناتك مرة واحدة ويقولك فين المشاكل وإزاي تصلحها بالعربي البسيط. بيشتغل لوحده
          مرة كل يوم عند فتح البرنامج، وتقدر تفحص دلوقتي.
        </p>
        <div className="tx-actions">
          <Button disabled={isScanning || isUnknown} onClick={() => void scan()}>
            {isScanning || isUnknown ? "بيفحص..." : "افحص كل البيانات دلوقتي"}
          </Button>
        </div>
        {at > 0 && finds && (
          <small className="tx-soft">
            {`آخر فحص: ${dateAndTime(at)}`} ·{" "}
            {finds.length > 0 ? `${finds.length} ملاحظة` : "مفيش مشاكل"}
          </small>
        )}
        {at > 0 && finds?.length === 0 && (
          <Callout tone="note" title="سليم">
            كل الفحوصات عدّت من غير مشاكل.
          </Callout>
        )}
      </Section>
      {finds && finds.length > 0 && (
        <Section label={`الملاحظات (${finds.length})`} heading>
          {finds.map((finding) => (
            <FindingCard key={finding.id} finding={finding} onFix={onFix} onOpen={onOpen} />
          ))}
        </Section>
      )}
      {fixes.length > 0 && (
        <Section label="إصلاحات اتعملت (تقدر تتراجع)" heading>
          <Rows>
            {fixes.slice(0, 5).map((fix) => (
              <Row
                key={fix.id}
                title={`اتحذفت ${fix.rows.length} حركة فاضية`}
                small={dateAndTime(fix.at)}
                end={
                  <Button variant="secondary" compact onClick={() => onUndoFix(fix)}>
                    رجّعهم
                  </Button>
                }
              />
            ))}
          </Rows>
        </Section>
      )}
      <Section label={`أخطاء حصلت في البرنامج (${errs.length})`} heading>
        {errs.length === 0 ? (
          <p>ما حصلش أي خطأ اتسجل.</p>
        ) : (
          <>
            <Rows>
              {errs.slice(0, 15).map(({ t, m }, index) => (
                <Row
                  // Errors have no id, and two may come in one moment.
                  key={`${t}-${index}`}
                  title={<bdi dir="ltr">{m}</bdi>}
                  small={<bdi dir="ltr">{dateAndTime(t)}</bdi>}
                />
              ))}
            </Rows>
            <p>لو متكرر، صوّر الشاشة دي وابعتها. بياناتك ما بتتأثرش بالخطأ ده لوحده.</p>
            <div className="tx-actions">
              <Button variant="ghost" onClick={onClearErrs}>
                امسح سجل الأخطاء
              </Button>
            </div>
          </>
        )}
      </Section>
    </>
  );
}
