import type { ReactNode } from "react";

import { hasRight } from "../core/access/rights.ts";
import type { GeminiKey } from "../core/ai/geminiRequest.ts";
import { ZoomBar } from "../core/forms/ZoomBar.tsx";
import type { UserRecord } from "../core/records/access.ts";
import type { Settings } from "../core/records/settings.ts";
import { Group } from "../kit/Group.tsx";
import { CashierCard } from "./cards/CashierCard.tsx";
import { CompanyCard } from "./cards/CompanyCard.tsx";
import { ControlCentreCard } from "./cards/ControlCentreCard.tsx";
import { CurrenciesCard } from "./cards/CurrenciesCard.tsx";
import { GeminiKeyCard } from "./cards/GeminiKeyCard.tsx";
import { GeneralOptionsCard } from "./cards/GeneralOptionsCard.tsx";
import { HelpCard } from "./cards/HelpCard.tsx";
import { JumpLine } from "./cards/JumpLine.tsx";
import { PhotoInvoicesCard } from "./cards/PhotoInvoicesCard.tsx";
import { SectionLinks } from "./cards/SectionLinks.tsx";
import type { DataCounts } from "./dataCounts.ts";
import { type ChangeSettings, withCompany } from "./settingsRules.ts";
import { DeletePinCard } from "./users/DeletePinCard.tsx";
import { ProtectionCard } from "./users/ProtectionCard.tsx";

type LinkedSection = "ai" | "backup" | "due" | "sync" | "usr" | "act" | "rates" | "rep" | "import";

export interface SettingsScreenProps {
  st: Settings;
  onSave: ChangeSettings;
  /** Currencies that amounts in the books are told in. */
  used: readonly string[];
  counts: DataCounts;
  users: readonly UserRecord[];
  go: (id: LinkedSection) => void;
  canOpen: (id: string) => boolean;
  /** A message that goes by itself. */
  onMsg: (text: string) => void;
  onLogout: () => void;
  gem: GeminiKey;
  setGem: (key: GeminiKey) => void;
  aiOk: boolean;
  /** The editor of the item sections. */
  itemSections?: ReactNode;
}

const shortcuts = [
  { id: "backup", label: "النسخ الاحتياطي والاسترجاع" },
  { id: "due", label: "التذكير والمنبه (مواعيد التحصيل)" },
  { id: "sync", label: "المزامنة بين الأجهزة" },
  { id: "usr", label: "المستخدمين والصلاحيات" },
] as const;

/** What the business sets for itself: its data, currencies, tax and protection. */
export function SettingsScreen(props: SettingsScreenProps) {
  const { st, onSave, used, counts, users, go, canOpen, onMsg, onLogout, itemSections } = props;
  const { gem, setGem, aiOk } = props;
  return (
    <>
      <ZoomBar />
      <JumpLine />
      <HelpCard />
      <GeminiKeyCard
        gem={gem}
        setGem={setGem}
        aiOk={aiOk}
        onOpenAssistant={canOpen("ai") ? () => go("ai") : undefined}
      />
      <CashierCard />
      {canOpen("cap") && (
        <PhotoInvoicesCard
          isDirect={st.dp !== false}
          onChange={(dp) => onSave((settings) => ({ ...settings, dp }))}
        />
      )}
      <Group label="اختصارات مهمة" heading>
        <div className="tx-actions">
          <SectionLinks links={shortcuts} canOpen={canOpen} go={go} />
        </div>
      </Group>
      <CompanyCard
        company={st.co}
        onSave={(typed) => onSave((settings) => withCompany(settings, typed))}
        onMsg={onMsg}
      />
      {itemSections && (
        <Group label="أقسام الأصناف (حسب النشاط)" heading>
          {itemSections}
        </Group>
      )}
      <CurrenciesCard currencies={st.cur} used={used} onSave={onSave} onMsg={onMsg} />
      <GeneralOptionsCard st={st} onSave={onSave} onMsg={onMsg} />
      <div id="set-protection" className="tx-stack">
        <ProtectionCard users={users} go={go} onLogout={onLogout} />
        {hasRight("@") && <DeletePinCard />}
      </div>
      <ControlCentreCard counts={counts} canOpen={canOpen} go={go} onMsg={onMsg} />
    </>
  );
}
