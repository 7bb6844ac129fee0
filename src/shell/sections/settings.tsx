import { memo, useState } from "react";

import { bookCounts } from "../../books/bookCounts.ts";
import { currentBooks, stores } from "../../books/books.ts";
import { removeEmptyLines, undoHealthFix } from "../../books/postings/healthPosting.ts";
import { useSettings } from "../../books/readiness.ts";
import { useUsedCurrencies } from "../../books/usedCurrencies.ts";
import { SectionEditor } from "../../catalogue/SectionEditor.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import { useLive } from "../../core/live.ts";
import { refused, showMessage, type Tell } from "../../core/messages.ts";
import { AdminHome } from "../../settings/AdminHome.tsx";
import { appearance, setAppearancePrefs } from "../../settings/appearance/appearance.ts";
import { AppearanceCenter } from "../../settings/appearance/AppearanceCenter.tsx";
import { ThemesScreen } from "../../settings/appearance/ThemesScreen.tsx";
import { DateTimeSettingsCard } from "../../settings/clock/DateTimeSettingsCard.tsx";
import { Door } from "../../settings/Door.tsx";
import { HealthCenterScreen } from "../../settings/health/HealthCenterScreen.tsx";
import { LanguagePanel } from "../../settings/LanguagePanel.tsx";
import { RunOptionsCard } from "../../settings/RunOptionsCard.tsx";
import { SettingsScreen } from "../../settings/SettingsScreen.tsx";
import { DevSuggestionsScreen } from "../../settings/updates/DevSuggestionsScreen.tsx";
import { UpdatesScreen } from "../../settings/updates/UpdatesScreen.tsx";
import { settingsChanger } from "../changeSettings.ts";
import { healthFindings, runHealthScan } from "../effects/healthScan.ts";
import { logOut } from "../entry/logOut.ts";
import { openPartyLedger } from "../navigation/navigation.ts";
import { post } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Settings = memo(SettingsScreen);
const Appearance = memo(AppearanceCenter);
const Themes = memo(ThemesScreen);
const Admin = memo(AdminHome);
const Health = memo(HealthCenterScreen);
const DevSuggestions = memo(DevSuggestionsScreen);

const changeSettings = settingsChanger();

const showNote: Tell = (told) =>
  showMessage({ forMs: 2500, ...(typeof told === "string" ? refused(told) : told) });
const itemSections = <SectionEditor onMsg={showNote} />;

/** How the program looks and runs on this device. */
function PageDoors() {
  return (
    <>
      <Door icon="chat" tone="b" title="اللغة" value={isEnglishUi ? "English" : "العربية"}>
        <LanguagePanel />
      </Door>
      <Door icon="due" tone="b" title="التاريخ والوقت والساعة">
        <DateTimeSettingsCard />
      </Door>
      <Door icon="sync" tone="o" title="خيارات التشغيل">
        <RunOptionsCard />
      </Door>
      <Appearance p={useLive(appearance)} set={setAppearancePrefs} />
    </>
  );
}
const pageDoors = <PageDoors />;

export const settingsSections = {
  set: function SettingsSection() {
    const [counts] = useState(() => bookCounts(currentBooks()));
    return (
      <Settings
        st={useSettings()}
        onSave={changeSettings}
        used={useUsedCurrencies()}
        counts={counts}
        users={useLive(stores.users)}
        onMsg={showNote}
        onLogout={logOut}
        gem={useLive(stores.geminiKey)}
        setGem={stores.geminiKey.set}
        aiOk={useLive(stores.aiConsent)}
        itemSections={itemSections}
      >
        {pageDoors}
      </Settings>
    );
  },
  thm: function ThemesSection() {
    return <Themes p={useLive(appearance)} set={setAppearancePrefs} />;
  },
  adm: function AdminSection() {
    const { last, n } = useLive(stores.health);
    return (
      <Admin
        syncOn={useLive(stores.sync).on === true}
        hcN={last > 0 ? n : 0}
        usersN={useLive(stores.users).length}
      />
    );
  },
  upd: UpdatesScreen,
  sgs: function SuggestionsSection() {
    return (
      <DevSuggestions
        st={useSettings()}
        onSave={changeSettings}
        gem={useLive(stores.geminiKey)}
        onMsg={showMessage}
      />
    );
  },
  hc: function HealthSection() {
    const { last, n } = useLive(stores.health);
    const findings = useLive(healthFindings);
    return (
      <Health
        // Only their number is kept: after a start the screen would call sick books healthy.
        finds={findings.length === n ? findings : undefined}
        at={last || 0}
        errs={useLive(stores.errors)}
        fixes={useLive(stores.healthFixes)}
        onScan={runHealthScan}
        onFix={mendAndRescan}
        onUndoFix={takeBackAndRescan}
        onOpen={openPartyLedger}
        onClearErrs={clearErrors}
      />
    );
  },
} satisfies SectionScreens;

const clearErrors = () => stores.errors.set([]);

const mendAndRescan = () => {
  if (post(removeEmptyLines, undefined)) void runHealthScan();
};
const takeBackAndRescan: Parameters<typeof Health>[0]["onUndoFix"] = (fix) => {
  if (post(undoHealthFix, fix)) void runHealthScan();
};
