import { useEffect, useReducer } from "react";

import {
  langPrefs,
  type LangPrefs,
  readLangPrefs,
  saveLangPrefs,
} from "../core/language/language.ts";
import { reloadWhenStored } from "../core/storage/flushAll.ts";
import { ChoiceRow } from "../kit/ChoiceRow.tsx";
import { Group } from "../kit/Group.tsx";

// Each language in its own words: who cannot read the page finds the way back.
const languages = [
  { value: "ar", label: <span data-nolang>العربية</span> },
  { value: "en", label: "English" },
] as const;

// Time for the choice to be seen before the page goes.
const reloadDelayMs = 120;

interface LanguagePanelProps {
  reload?: () => void;
}

/** The language of the interface, and the one in which documents start. */
export function LanguagePanel({ reload = reloadWhenStored }: LanguagePanelProps) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    window.addEventListener("tx-lang", redraw);
    return () => window.removeEventListener("tx-lang", redraw);
  }, []);

  const { app, doc } = readLangPrefs();
  const choose = (prefs: LangPrefs) => {
    saveLangPrefs(prefs);
    redraw();
    // The page translates itself from its start: another language needs a fresh one, also when a full device refused it.
    if (prefs.app !== langPrefs.app) setTimeout(reload, reloadDelayMs);
    else window.dispatchEvent(new Event("tx-lang"));
  };
  const chooseBoth = (language: LangPrefs["app"]) => choose({ app: language, doc: language });

  return (
    <Group label="اللغة" heading>
      <ChoiceRow
        label="لغة التطبيق"
        value={app}
        onChange={chooseBoth}
        onRepeat={() => chooseBoth(app)}
        options={languages}
      />
      <ChoiceRow
        label="لغة الفواتير والسندات والـ PDF"
        spokenLabel="لغة المستندات"
        value={doc}
        onChange={(language) => choose({ app, doc: language })}
        options={languages}
      />
      <p className="tx-soft">
        تقدر تغيّر لغة كل فاتورة لوحدها وقت العرض أو الطباعة. أسماء العملاء والأصناف بتفضل زي ما
        كتبتها.
      </p>
    </Group>
  );
}
