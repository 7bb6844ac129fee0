import { Section } from "../../core/forms/Section.tsx";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { Outcome } from "./outcome.ts";

interface SaveCardProps {
  /** Undefined: the file is not encrypted. */
  password: string | undefined;
  onPassword: (password: string | undefined) => void;
  isSaving: boolean;
  outcome: Outcome | undefined;
  onSave: () => void;
  onQuickPoint: () => void;
}

export function SaveCard(props: SaveCardProps) {
  const { password, onPassword, isSaving, outcome, onSave, onQuickPoint } = props;
  return (
    <Section label="١ · نسخة احتياطية الآن" heading>
      <p>
        بضغطة واحدة: يتحفظ ملف فيه كل بياناتك مع بصمة سلامة، وبيتحفظ كمان نقطة استرجاع داخل البرنامج.
      </p>
      <Switch
        label="تشفير الملف بكلمة سر"
        hint="(ما حدش يفتحه من غيرها)"
        checked={password !== undefined}
        onChange={(isOn) => onPassword(isOn ? "" : undefined)}
      />
      {password !== undefined && (
        <TextField
          label="كلمة السر (6 حروف على الأقل)"
          type="password"
          autoComplete="new-password"
          value={password}
          onChange={onPassword}
          hint="احفظ كلمة السر. لو ضاعت، ما فيش أي طريقة لفتح الملف."
        />
      )}
      <PlainButton wide busy={isSaving} disabled={isSaving} onClick={onSave}>
        عمل نسخة احتياطية الآن
      </PlainButton>
      <PlainButton variant="ghost" unavailable={isSaving} onClick={onQuickPoint}>
        نقطة استرجاع سريعة
      </PlainButton>
      {outcome && <Callout tone={outcome.ok ? "good" : "bad"} title={outcome.text} alert />}
    </Section>
  );
}
