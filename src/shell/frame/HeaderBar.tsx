import { usePositionReady } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { hasRight } from "../../core/access/rights.ts";
import { appDisplayName, appVersion, productName } from "../../core/appInfo.ts";
import { AppLogo } from "../../core/forms/AppLogo.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { useLive } from "../../core/live.ts";
import { backStack } from "../../core/navigation/backStack.ts";
import { crumbTitle } from "../../core/navigation/sections.ts";
import { useDuesNow } from "../effects/dueAlerts.ts";
import { ScreenErrorBoundary } from "../errors/ScreenErrorBoundary.tsx";
import { goToSection } from "../navigation/navigation.ts";
import type { Sections } from "../navigation/useSections.ts";
import { QuickFind } from "../search/QuickFind.tsx";
import { ConnectionPill } from "./ConnectionPill.tsx";

export function HeaderBar({ sections, isReady }: { sections: Sections; isReady: boolean }) {
  const crumb = crumbTitle(sections.current);
  const user = useLive(loggedInUser);
  return (
    <header className="tx-bar">
      <span aria-hidden="true" className="tx-logo">
        <AppLogo s={38} />
      </span>
      <div className="tx-bar-name">
        <b>{appDisplayName}</b>
        <ScreenErrorBoundary isSmall>
          <WhoIsHere />
        </ScreenErrorBoundary>
      </div>
      <BackButton />
      <span className="tx-crumb" hidden={!crumb}>
        <b>{crumb}</b>
        {/* On a phone the title stands in the place of the shop's name, and several people may use one phone. */}
        {user && <small data-nolang="1">{user.name}</small>}
      </span>
      {isReady && (hasRight("parties") || hasRight("inv")) && (
        <ScreenErrorBoundary isSmall>
          <QuickFind sections={sections} />
        </ScreenErrorBoundary>
      )}
      {isReady && <ConnectionPill sections={sections} />}
      {isReady && sections.canOpen("wh") && (
        <button
          type="button"
          className="tx-iconbtn is-wh"
          title="المخازن"
          aria-label="المخازن"
          onClick={() => goToSection("wh")}
        >
          <NavIcon n="wh" />
        </button>
      )}
      {sections.canOpen("due") && (
        <ScreenErrorBoundary isSmall>
          <DueBell />
        </ScreenErrorBoundary>
      )}
    </header>
  );
}

function WhoIsHere() {
  const user = useLive(loggedInUser);
  const { customers, suppliers } = useParties();
  // While they are being read, the sample customer stands there alone.
  const isCounted = usePositionReady() && hasRight("parties");
  const who = user ? (
    <span data-nolang="1">{user.name}</span>
  ) : (
    isCounted && `${customers.length} عميل، ${suppliers.length} مورد`
  );
  return (
    <small>
      {/* A phone has room for one of them. */}
      <span className={who ? "tx-ver" : undefined}>
        {productName}
        {who && " · "}
      </span>
      {who}
      <span className="tx-ver">
        {" · "}
        <bdi dir="ltr">{`v${appVersion}`}</bdi>
      </span>
    </small>
  );
}

function BackButton() {
  const depth = useLive({ subscribe: backStack.subscribe, get: backStack.depth });
  return (
    <button
      type="button"
      className="tx-back"
      title="رجوع للصفحة اللي قبلها (Alt + السهم الشمال)"
      aria-label="رجوع للصفحة اللي قبلها"
      disabled={depth === 0}
      onClick={goBack}
    >
      <Glyph n="back" />
      <span>رجوع</span>
    </button>
  );
}

let lastBack = 0;

/** One step back; a second press within a moment is a slip of the finger. */
export function goBack(): void {
  if (Date.now() - lastBack < 300) return;
  lastBack = Date.now();
  backStack.back();
}

function DueBell() {
  const { now } = useDuesNow();
  if (now.length === 0) return null;
  return (
    <button
      type="button"
      className="tx-iconbtn"
      aria-label={`مواعيد مستحقة: ${now.length}`}
      onClick={() => goToSection("due")}
    >
      <NavIcon n="due" />
      <span className="tx-count">{now.length}</span>
    </button>
  );
}
