import { type ReactNode, useEffect, useRef, useState } from "react";

import { addedUsers, hasLock, loadUsers } from "../../core/access/users.ts";
import { Section } from "../../core/forms/Section.tsx";
import { Callout } from "../../kit/Callout.tsx";
import { FileButton } from "../../kit/FileButton.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { RestorePreview } from "./backupFile.ts";
import { countFigures } from "./countFigures.ts";
import { hasNativeOpen, pickBackupFile } from "./pickBackupFile.ts";
import { formatStamp } from "./stampTexts.ts";
import type { BackupReadingState } from "./useBackupReading.ts";

interface RestoreCardProps {
  reading: BackupReadingState;
  /** What was opened has no account of this device. */
  isOtherShop: boolean;
  /** False when it was refused: the user has been told, and the preview stays. */
  onApply: (text: string, way: "merge" | "replace") => Promise<boolean>;
}

const notOpened = "تعذر فتح الملف.";
const emptyText = "الملف ده فاضي. ما اتغيّرتش أي بيانات.";

export function RestoreCard({ reading, isOtherShop, onApply }: RestoreCardProps) {
  const { isBusy, problem, locked, preview, read, fail, close, closePassword, start } = reading;
  const open = (text: string | null, nothingText: string) => {
    if (text === null) return fail(notOpened);
    return text ? read(text, "ملف") : fail(nothingText);
  };
  const pick = async () => {
    start();
    await open(await pickBackupFile(), "اتلغى الفتح.");
  };
  const readFile = async ([file]: File[]) => {
    start();
    await open((await file?.text().catch(() => null)) ?? null, emptyText);
  };
  const label = "فتح ملف واسترجاعه";
  return (
    <Section label="٢ · استرجاع" heading>
      <p>
        افتح ملف نسخة احتياطية. قبل أي تغيير بنفحص سلامة الملف وبنوريك محتواه، وبنحفظ نسخة بحالتك
        الحالية علشان تقدر ترجع.
      </p>
      {hasNativeOpen() ? (
        <PlainButton variant="secondary" busy={isBusy} onClick={() => void pick()}>
          {label}
        </PlainButton>
      ) : (
        <FileButton
          accept=".json,application/json,text/plain"
          busy={isBusy}
          onFiles={(files) => void readFile(files)}
        >
          {label}
        </FileButton>
      )}
      {locked && (
        <PasswordPrompt
          key={locked.text.slice(0, 200)}
          isBusy={isBusy}
          onOpen={(password) => void read(locked.text, locked.src, password)}
          onCancel={closePassword}
        />
      )}
      {preview && (
        <Preview
          key={preview.sum}
          preview={preview}
          isOtherShop={isOtherShop}
          onApply={onApply}
          onClose={close}
        />
      )}
      {problem && (
        <InSight key={problem}>
          <Callout tone="bad" title={problem} alert />
        </InSight>
      )}
    </Section>
  );
}

/** The answer to something pressed further down the page. */
function InSight({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // Newer browsers answer with a promise, so the effect must return nothing.
    box.current?.scrollIntoView({ block: "center" });
  }, []);
  return (
    <div ref={box} className="tx-stack">
      {children}
    </div>
  );
}

interface PasswordPromptProps {
  isBusy: boolean;
  onOpen: (password: string) => void;
  onCancel: () => void;
}

function PasswordPrompt({ isBusy, onOpen, onCancel }: PasswordPromptProps) {
  const [password, setPassword] = useState("");
  return (
    <form
      className="tx-stack"
      onSubmit={(event) => {
        event.preventDefault();
        onOpen(password);
      }}
    >
      <TextField
        label={<b>الملف مشفّر</b>}
        type="password"
        autoFocus
        placeholder="اكتب كلمة السر"
        value={password}
        onChange={setPassword}
      />
      <div className="tx-actions">
        <PlainButton type="submit" busy={isBusy}>
          فتح
        </PlainButton>
        <PlainButton variant="ghost" onClick={onCancel}>
          إلغاء
        </PlainButton>
      </div>
    </form>
  );
}

interface PreviewProps extends Pick<RestoreCardProps, "isOtherShop" | "onApply"> {
  preview: RestorePreview;
  onClose: () => void;
}

function Preview({ preview, isOtherShop, onApply, onClose }: PreviewProps) {
  const { raw, src, sumState, counts, ts, enc } = preview;
  const [isApplying, setApplying] = useState(false);
  const apply = async (way: "merge" | "replace") => {
    setApplying(true);
    const isDone = await onApply(raw, way);
    setApplying(false);
    if (isDone) onClose();
  };
  return (
    <InSight>
      <Callout tone={sumState === "ok" ? "good" : "note"} title="نتيجة الفحص قبل الاسترجاع">
        {sumState === "ok"
          ? "✓ بصمة السلامة سليمة، الملف ما اتعدّلش"
          : "نسخة قديمة بدون بصمة، اتفحصت البنية فقط وهي سليمة"}
        {enc && " · مشفّر"}
      </Callout>
      <div className="tx-counts">
        {countFigures(counts, "فاتورة").map(({ label, value }) => (
          <span key={label}>
            <b className="tx-n">{value}</b>
            {label}
          </span>
        ))}
      </div>
      <small className="tx-soft">
        المصدر: {src}
        {ts > 0 && (
          <>
            {" · اتعمل "}
            <bdi>{formatStamp(ts)}</bdi>
          </>
        )}
      </small>
      {isOtherShop && (
        <Callout title="النسخة دي مفيهاش ولا حساب من اللي على جهازك. لو هي لمحل تاني، الدمج هيخلط دفاتر المحلين.">
          {preview.shop && <bdi data-nolang="1">{preview.shop}</bdi>}
        </Callout>
      )}
      <NewUsers users={preview.users} />
      <div className="tx-actions">
        <PlainButton
          variant={isOtherShop ? "secondary" : undefined}
          disabled={isApplying}
          onClick={() => void apply("merge")}
        >
          {isOtherShop ? "دمج مع بياناتي" : "دمج مع بياناتي (الأفضل)"}
        </PlainButton>
        <PlainButton variant="danger" disabled={isApplying} onClick={() => void apply("replace")}>
          استبدال كل البيانات
        </PlainButton>
        <PlainButton variant="ghost" disabled={isApplying} onClick={onClose}>
          إلغاء
        </PlainButton>
      </div>
    </InSight>
  );
}

/** Whoever works without a lock finds his shop locked at the next start. */
function NewUsers({ users }: Pick<RestorePreview, "users">) {
  const own = loadUsers();
  const names = addedUsers(own, users).flatMap(({ name, off }) => (off ? [] : name));
  if (hasLock(own) || names.length === 0) return null;
  return (
    <Callout title="لو استبدلت بياناتك بالملف ده، أو لسه ما عندكش بيانات، البرنامج هيطلب كلمة سر المستخدمين اللي فيه.">
      <bdi data-nolang="1">{names.join("، ")}</bdi>
    </Callout>
  );
}
