import type { LangPrefs } from "../../core/language/langPrefs.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { type DocumentTemplate, documentTemplates } from "./documentTemplates.ts";

interface PaperChoicesProps {
  template: DocumentTemplate;
  onTemplate: (template: DocumentTemplate) => void;
  language: LangPrefs["doc"];
  onLanguage: (language: LangPrefs["doc"]) => void;
}

// Each language in its own words.
const languages = [
  { value: "ar", label: <span data-nolang="1">العربية</span> },
  { value: "en", label: "English" },
] as const;

const looks = documentTemplates.map(({ key, name, description }) => ({
  value: key,
  label: (
    <span className="tx-paper-look" title={description}>
      <span className={`tx-sketch is-${key}`} data-look="orig" aria-hidden="true">
        <i />
        <i />
        <i />
      </span>
      <span>{name}</span>
      <small>{description}</small>
    </span>
  ),
}));

/** Look and language of the paper, apart from those of the interface. */
export function PaperChoices(props: PaperChoicesProps) {
  const { template, onTemplate, language, onLanguage } = props;
  return (
    <div className="tx-paper-choices">
      <ChoiceRow label="شكل الفاتورة" value={template} onChange={onTemplate} options={looks} />
      <ChoiceRow label="لغة المستند" value={language} onChange={onLanguage} options={languages} />
    </div>
  );
}
