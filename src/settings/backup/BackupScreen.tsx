import { useEffect, useMemo, useState } from "react";

import { Section } from "../../core/forms/Section.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { BackupMeta, RestorePoint } from "../../core/records/backup.ts";
import { sessionStore } from "../../core/storage/localStore.ts";
import { Callout } from "../../kit/Callout.tsx";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { useNearScreen } from "../../kit/useNearScreen.ts";
import { ArchiveView, type ArchiveViewProps } from "./ArchiveView.tsx";
import { areStrangers } from "./areStrangers.ts";
import { countBooks, type Countable } from "./backupCounts.ts";
import { BackupStatus } from "./BackupStatus.tsx";
import { checkData } from "./dataCheck.ts";
import type { Outcome } from "./outcome.ts";
import { RestoreCard } from "./RestoreCard.tsx";
import { RestorePointsCard } from "./RestorePointsCard.tsx";
import { SaveCard } from "./SaveCard.tsx";
import { SizeAdvice } from "./SizeAdvice.tsx";
import { formatSize } from "./stampTexts.ts";
import { useBackupReading } from "./useBackupReading.ts";

interface BackupScreenProps extends Omit<ArchiveViewProps, "fileBk"> {
  items: Countable["items"];
  documents: Countable["documents"];
  cash: Countable["cash"];
  cheques: Countable["cheques"];
  /** Estimated bytes of the books on this device. */
  getUsed: () => number;
  /** The address of the sync account, or "". */
  email: string;
  times: BackupMeta;
  /** Newest first. */
  points: readonly RestorePoint[];
  onSaveFile: (password: string | undefined) => Promise<Outcome>;
  onQuickPoint: () => Promise<Outcome>;
  onDailyPoint: () => void;
  onDeletePoint: (pointId: string) => void;
  /** False when it was refused; the user has been told. */
  onApply: (text: string, way: "merge" | "replace") => Promise<boolean>;
  /** The books as text, put together when asked for. */
  getText: () => string;
  measure: () => Promise<number>;
}

const saveAtOnceFlag = "tx.bk.go";

/** One press saves a copy now; below it everything that brings one back. */
export function BackupScreen(props: BackupScreenProps) {
  const { parties, items, documents, cash, cheques, points, times, syncOn, email, arch } = props;
  const { onSaveFile, onQuickPoint, onDailyPoint, onDeletePoint } = props;
  const [password, setPassword] = useState<string>();
  const [isSaving, setSaving] = useState(false);
  const [outcome, setOutcome] = useState<Outcome>();
  const [check, setCheck] = useState<Outcome>();
  const reading = useBackupReading();
  const { preview } = reading;
  const isOtherShop = useMemo(() => areStrangers(parties, preview?.accounts), [parties, preview]);
  const counts = useMemo(
    () => countBooks({ parties, items, documents, cash, cheques }),
    [parties, items, documents, cash, cheques],
  );

  const keep = async (write: () => Promise<Outcome>): Promise<boolean> => {
    setSaving(true);
    setOutcome(undefined);
    reading.start();
    const result = await write();
    setOutcome(result);
    setSaving(false);
    return result.ok;
  };
  const save = () => keep(() => onSaveFile(password));

  useEffect(() => {
    const timers = [window.setTimeout(onDailyPoint, 4000)];
    // Whoever came by a reminder has asked for a copy already.
    if (sessionStore.get(saveAtOnceFlag) === "1") {
      sessionStore.del(saveAtOnceFlag);
      timers.push(window.setTimeout(() => void save(), 600));
    }
    return () => timers.forEach((timer) => clearTimeout(timer));
    // Only the opening of the screen counts.
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  return (
    <>
      <BackupStatus times={times} counts={counts} />
      <div className="tx-cols">
        <div className="tx-stack">
          <SaveCard
            password={password}
            onPassword={setPassword}
            isSaving={isSaving}
            outcome={outcome}
            onSave={() => void save()}
            onQuickPoint={() => void keep(onQuickPoint)}
          />
          <RestoreCard reading={reading} isOtherShop={isOtherShop} onApply={props.onApply} />
          <RestorePointsCard
            points={points}
            onPreview={reading.show}
            onProblem={reading.fail}
            onDelete={onDeletePoint}
          />
        </div>
        <div className="tx-stack">
          <Section label="٤ · نسخة سحابية (Google Drive)" heading>
            <p>
              {syncOn ? (
                <>
                  المزامنة شغالة
                  {email && (
                    <>
                      {" على "}
                      <bdi data-nolang="1">{email}</bdi>
                    </>
                  )}
                  : بياناتك بتتحفظ على حسابك في Drive وتتزامن بين الموبايل والكمبيوتر.
                </>
              ) : (
                "المزامنة السحابية مش متفعلة. فعّلها علشان تبقى عندك نسخة تانية خارج الجهاز."
              )}
            </p>
            <SectionButton to="sync">
              {syncOn ? "فتح شاشة المزامنة" : "تفعيل المزامنة"}
            </SectionButton>
          </Section>
          <Unfold title="٥ · فحص صحة البيانات">
            <PlainButton variant="secondary" onClick={() => setCheck(checkData(parties))}>
              افحص بياناتي الآن
            </PlainButton>
            {check && <Callout tone={check.ok ? "good" : "bad"} title={check.text} alert />}
            <UsedSize getUsed={props.getUsed} />
            <p>نصيحة: اعمل نسخة ملف كل أسبوع واحفظها خارج الجهاز (فلاش أو إيميل).</p>
          </Unfold>
          <Unfold title="٦ · حجم البيانات والسرعة">
            <SizeAdvice counts={counts} measure={props.measure} />
            <p>
              التقدير مبني على قياسات تجريبية على جهاز كمبيوتر، مش على موبايل حقيقي: السرعة مريحة
              لحد حوالي 50 ألف حركة، وبتبدأ تبطأ بعد حوالي 150 ألف. ملايين الحركات والمليارات محتاجة
              نظام سيرفر مش تطبيق موبايل.
            </p>
          </Unfold>
        </div>
      </div>
      <Unfold title="٧ · أرشيف أقدم سنة">
        <ArchiveView
          parties={parties}
          kept={props.kept}
          arch={arch}
          syncOn={syncOn}
          fileBk={save}
          onArchive={props.onArchive}
          onUndo={props.onUndo}
        />
      </Unfold>
      <Advanced
        hasArchive={arch.length > 0}
        getText={props.getText}
        onRead={(text) => void reading.read(text, "نص ملصوق")}
      />
    </>
  );
}

/** Reads the whole books: only once somebody looks. */
function UsedSize({ getUsed }: Pick<BackupScreenProps, "getUsed">) {
  const [isSeen, element] = useNearScreen<HTMLParagraphElement>(false);
  return (
    <p ref={element}>
      حجم البيانات: <bdi>{isSeen && formatSize(getUsed())}</bdi>
    </p>
  );
}

interface AdvancedProps {
  hasArchive: boolean;
  getText: () => string;
  onRead: (text: string) => void;
}

/** For devices that have no files: the backup as a text to copy and paste. */
function Advanced({ hasArchive, getText, onRead }: AdvancedProps) {
  const [pasted, setPasted] = useState("");
  return (
    <Unfold title="خيارات متقدمة (نسخ ولصق)">
      {hasArchive ? (
        <p>النسخ كنص مش متاح مع وجود أرشيف، استخدم "عمل نسخة احتياطية الآن" (ملف).</p>
      ) : (
        <CopyButton text={getText}>نسخ النسخة الاحتياطية كنص</CopyButton>
      )}
      <TextField label="الصق نسخة هنا" rows={3} value={pasted} onChange={setPasted} />
      <PlainButton
        variant="secondary"
        disabled={!pasted.trim()}
        onClick={() => {
          onRead(pasted);
          setPasted("");
        }}
      >
        فحص النسخة الملصوقة
      </PlainButton>
    </Unfold>
  );
}
