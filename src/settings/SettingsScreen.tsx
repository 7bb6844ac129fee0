import { type ReactNode, useContext } from "react";

import { loadDeletePin } from "../core/access/deletePin.ts";
import { hasRight } from "../core/access/rights.ts";
import { hasLock } from "../core/access/users.ts";
import type { GeminiKey } from "../core/ai/geminiRequest.ts";
import { appVersion, isOwnBrand } from "../core/appInfo.ts";
import { SectionButton } from "../core/forms/SectionButton.tsx";
import { TypedText } from "../core/forms/TypedText.tsx";
import { ZoomBar } from "../core/forms/ZoomBar.tsx";
import type { Tell } from "../core/messages.ts";
import { SectionWay } from "../core/navigation/SectionWay.ts";
import type { UserRecord } from "../core/records/access.ts";
import type { Settings } from "../core/records/settings.ts";
import { baseCurrency, currencyName, currencyNames } from "../core/values/currencies.ts";
import { Group } from "../kit/Group.tsx";
import { BusinessLogoCard } from "./cards/BusinessLogoCard.tsx";
import { CashierCard } from "./cards/CashierCard.tsx";
import { CompanyCard } from "./cards/CompanyCard.tsx";
import { ControlCentreCard } from "./cards/ControlCentreCard.tsx";
import { CurrenciesCard } from "./cards/CurrenciesCard.tsx";
import { GeminiKeyCard } from "./cards/GeminiKeyCard.tsx";
import { GeneralOptionsCard } from "./cards/GeneralOptionsCard.tsx";
import { HelpCard } from "./cards/HelpCard.tsx";
import { PhotoInvoicesCard } from "./cards/PhotoInvoicesCard.tsx";
import type { DataCounts } from "./dataCounts.ts";
import { Door, Doors } from "./Door.tsx";
import { type ChangeSettings, withCompany } from "./settingsRules.ts";
import { DeletePinCard } from "./users/DeletePinCard.tsx";
import { ProtectionCard } from "./users/ProtectionCard.tsx";

export interface SettingsScreenProps {
  st: Settings;
  onSave: ChangeSettings;
  /** Currencies that amounts in the books are told in. */
  used: readonly string[] | undefined;
  counts: DataCounts;
  users: readonly UserRecord[];
  /** A message that goes by itself. */
  onMsg: Tell;
  onLogout: () => void;
  gem: GeminiKey;
  setGem: (key: GeminiKey) => void;
  aiOk: boolean;
  /** The editor of the item sections. */
  itemSections?: ReactNode;
  /** Further doors of the list. */
  children?: ReactNode;
}

const shortcuts = [
  { id: "backup", label: "النسخ الاحتياطي والاسترجاع" },
  { id: "due", label: "التذكير والمنبه (مواعيد التحصيل)" },
  { id: "sync", label: "المزامنة بين الأجهزة" },
  { id: "usr", label: "المستخدمين والصلاحيات" },
] as const;

/** What the business sets for itself: its data, currencies, tax and protection. */
export function SettingsScreen(props: SettingsScreenProps) {
  const { st, onSave, used, counts, users, onMsg, onLogout, itemSections } = props;
  const { gem, setGem, aiOk } = props;
  const wayTo = useContext(SectionWay);
  const isOn = (on: boolean) => (on ? "شغال" : "متوقف");
  return (
    <>
      <ZoomBar />
      <Doors beside="خيارات عامة">
        <Door icon="info" title="شرح سريع للبرنامج" value="مساعدة">
          <HelpCard />
        </Door>
        <Door
          icon="ai"
          tone="p"
          title="الذكاء الاصطناعي (مفتاح جوجل Gemini)"
          value={gem.k ? "المفتاح محفوظ" : "مفيش مفتاح محفوظ"}
        >
          <GeminiKeyCard gem={gem} setGem={setGem} aiOk={aiOk} onOpenAssistant={wayTo("ai")} />
        </Door>
        <Door icon="pos" tone="p" title="الكاشير" value="المسح بالكاميرا">
          <CashierCard />
        </Door>
        {wayTo("cap") && (
          <Door icon="cap" tone="b" title="تصوير الفواتير" value={isOn(st.dp !== false)}>
            <PhotoInvoicesCard
              isDirect={st.dp !== false}
              onChange={(dp) => onSave((settings) => ({ ...settings, dp }))}
            />
          </Door>
        )}
        <Door
          icon="bolt"
          tone="o"
          title="اختصارات مهمة"
          value="النسخ الاحتياطي، المنبه، المزامنة، المستخدمين"
        >
          <Group label="اختصارات مهمة" heading>
            <div className="tx-actions">
              {shortcuts.map(({ id, label }) => (
                <SectionButton key={id} to={id}>
                  {label}
                </SectionButton>
              ))}
            </div>
          </Group>
        </Door>
        {isOwnBrand && (
          <Door icon="thm" tone="p" title="لوجو النشاط">
            <BusinessLogoCard onMsg={onMsg} />
          </Door>
        )}
        <Door
          icon="supp"
          title="بيانات الشركة"
          value={
            st.co.name && <TypedText text={[st.co.name, st.co.phone].filter(Boolean).join(" · ")} />
          }
        >
          <CompanyCard
            company={st.co}
            onSave={(typed, along) => onSave((settings) => withCompany(settings, typed), along)}
          />
        </Door>
        {itemSections && (
          <Door icon="inv" title="أقسام الأصناف (حسب النشاط)">
            <Group label="أقسام الأصناف (حسب النشاط)" heading>
              {itemSections}
            </Group>
          </Door>
        )}
        <Door
          icon="rates"
          tone="o"
          title="إدارة العملات"
          value={Object.entries(currencyNames).map(([code, name], place) => (
            <span key={code}>
              {place > 0 && " · "}
              <span>{name}</span>
            </span>
          ))}
        >
          <CurrenciesCard currencies={st.cur} used={used} onSave={onSave} onMsg={onMsg} />
        </Door>
        <Door
          icon="set"
          title="خيارات عامة"
          value={`العملة الأساسية: ${currencyName(baseCurrency)}`}
        >
          <GeneralOptionsCard st={st} onSave={onSave} onMsg={onMsg} />
        </Door>
        <Door
          icon="lock"
          tone="r"
          title="حماية البرنامج والمستخدمين"
          value={hasLock(users) ? `${users.length} مستخدم` : "متوقف"}
        >
          <ProtectionCard users={users} onLogout={onLogout} />
        </Door>
        {hasRight("@") && (
          <Door icon="bin" tone="r" title="رقم سري للحذف والمسح" value={isOn(!!loadDeletePin())}>
            <DeletePinCard />
          </Door>
        )}
        <Door icon="dash" title="مركز التحكم" value={`إصدار ${appVersion}`}>
          <ControlCentreCard counts={counts} onMsg={onMsg} />
        </Door>
        {props.children}
      </Doors>
    </>
  );
}
