import { useCallback, useEffect } from "react";

import { stores } from "../books/books.ts";
import { useApplySettings, usePositionReady, useStoresReady } from "../books/readiness.ts";
import { DeletePinDialog } from "../core/access/DeletePinDialog.tsx";
import { appVersion, productName } from "../core/appInfo.ts";
import { isEnglishUi } from "../core/language/language.ts";
import { useLive } from "../core/live.ts";
import { showMessage } from "../core/messages.ts";
import { type SectionId, sectionTable } from "../core/navigation/sectionTable.ts";
import { SectionWay } from "../core/navigation/SectionWay.ts";
import { VoiceKey } from "../core/voice/VoiceKey.ts";
import { Page } from "../kit/Page.tsx";
import { ScreenExportButton } from "../reports/screenExport/ScreenExportButton.tsx";
import { HomeClock } from "../settings/clock/HomeClock.tsx";
import { UpdateBanner } from "../settings/updates/UpdateBanner.tsx";
import { DashboardBanners } from "./dashboard/DashboardBanners.tsx";
import { startShellEffects } from "./effects/shellEffects.ts";
import { SplashScreen } from "./entry/SplashScreen.tsx";
import { ScreenErrorBoundary } from "./errors/ScreenErrorBoundary.tsx";
import { HeaderBar } from "./frame/HeaderBar.tsx";
import { HubStrip } from "./frame/HubStrip.tsx";
import { Message } from "./frame/Message.tsx";
import { SideNavigation } from "./frame/SideNavigation.tsx";
import { StorageTrouble } from "./frame/StorageTrouble.tsx";
import { TabBar } from "./frame/TabBar.tsx";
import { useWhereabouts } from "./frame/useWhereabouts.ts";
import { goToSection } from "./navigation/navigation.ts";
import { useSections } from "./navigation/useSections.ts";
import { SectionScreen } from "./sections/SectionScreen.tsx";

/** The one frame around every section. It stands from the first drawing; the sections wait for the books. */
export function AppShell() {
  const isReady = useStoresReady();
  const isPositionReady = usePositionReady();
  const sections = useSections();
  useApplySettings();
  useEffect(startShellEffects, []);
  const { current, canOpen } = sections;
  const wayTo = useCallback(
    (id: SectionId) => (canOpen(id) ? () => goToSection(id) : undefined),
    [canOpen],
  );
  const main = useWhereabouts(current);
  const { title } = sectionTable[current];
  // The dashboard begins with its first figure, while stock and documents are still being read.
  const isShown = isReady || (isPositionReady && current === "dash");
  return (
    <VoiceKey value={useLive(stores.geminiKey)}>
      <SectionWay value={wayTo}>
        <Page english={isEnglishUi}>
          <DeletePinDialog />
          <SplashScreen />
          <HeaderBar sections={sections} isReady={isReady} />
          <SideNavigation sections={sections} />
          <main className="tx-main" ref={main} tabIndex={-1} aria-label={title}>
            <h1 className="tx-sr">{title}</h1>
            {isReady && <HubStrip sections={sections} />}
            <StorageTrouble canOpenBackup={sections.canOpen("backup")} />
            <Message />
            {isShown && (
              // A record that can't be drawn closes its own screen: the menu and the backups stay.
              <ScreenErrorBoundary key={current} hasMenu>
                {current === "dash" && <HomeClock at="top" />}
                <DashboardBanners sections={sections} />
                <SectionScreen id={current} />
                {isReady && <ScreenExportButton view={current} onMsg={showMessage} />}
                {current === "dash" && <HomeClock at="bot" />}
              </ScreenErrorBoundary>
            )}
            {!isShown && <output>جاري التحميل…</output>}
            <footer className="tx-foot">{`${productName} ${appVersion}. الرصيد الموجب عليه، والسالب له.`}</footer>
          </main>
          {isReady && <UpdateBanner />}
          <TabBar sections={sections} />
        </Page>
      </SectionWay>
    </VoiceKey>
  );
}
