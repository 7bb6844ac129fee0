import { stores } from "../../books/books.ts";
import { useSettings } from "../../books/readiness.ts";
import { useDues, useParties } from "../../books/useBooks.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { hasRight } from "../../core/access/rights.ts";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { live } from "../../core/live.ts";
import { type Readable, useLive } from "../../core/live.ts";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { type CollectionSettings, defaultCollectionSettings } from "../../core/records/settings.ts";
import { localStore, sessionStore } from "../../core/storage/localStore.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { useStartOfDay } from "../../core/values/useToday.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { salesWithoutStockMoves } from "../../money/documents/salesWithoutStockMoves.ts";
import { collectionAlerts } from "../../parties/collectionAlerts.ts";
import { appearance, setAppearancePrefs } from "../../settings/appearance/appearance.ts";
import { daysSinceFileBackup } from "../../settings/backup/daysSinceFileBackup.ts";
import { goToSection } from "../navigation/navigation.ts";
import type { Sections } from "../navigation/useSections.ts";
import { type Banner, dashboardBanners, offersBrightLook } from "./bannerRules.ts";
import { DueBanner } from "./DueBanner.tsx";
import { useFirstFiguresShown } from "./useFirstFiguresShown.ts";

/** The key lies protected: until it has been read nobody knows that there is none. */
const aiKeyMissing: Readable<boolean> = {
  subscribe: stores.geminiKey.subscribe,
  get: () => stores.geminiKey.state() !== "loading" && stores.geminiKey.get().k === "",
};

/** One line of notices, pushed aside with the thumb, so that they never push the figures down. */
export function DashboardBanners({ sections }: { sections: Sections }) {
  const isHere = sections.current === "dash" || sections.current === "home";
  return isHere ? <Banners sections={sections} /> : null;
}

function Banners({ sections: { current, canOpen } }: { sections: Sections }) {
  const { all: parties } = useParties();
  const documents = useLive(stores.documents);
  const items = useLive(stores.items);
  const dues = useDues();
  const health = useLive(stores.health);
  const { ct = defaultCollectionSettings } = useSettings();
  const isAiKeyMissing = useLive(aiKeyMissing);
  useLive(loggedInUser);
  const mayCount = useFirstFiguresShown();
  const day = useStartOfDay();
  const banners = dashboardBanners({
    section: current,
    canOpen,
    isAdmin: hasRight("@"),
    daysSinceBackup: daysSinceFileBackup(),
    salesWithoutMoves: mayCount ? salesWithoutStockMoves(documents, items).length : 0,
    collectionAlerts: mayCount ? countAlerts(parties, ct, dues, day) : 0,
    health,
    hasAiKey: !isAiKeyMissing,
  });
  return (
    <>
      {(parties.length > 5 || documents.length > 5) && <BrightLookOffer section={current} />}
      {(banners.length > 0 || current === "dash") && (
        <div className="tx-notices">
          {current === "dash" && <DueBanner canOpenDues={canOpen("due")} />}
          {banners.map((banner) => (
            <Notice key={banner.id} {...banner} />
          ))}
        </div>
      )}
    </>
  );
}

/** Kept beside the list: the dashboard is opened again and again. */
const countAlerts = rememberLast(
  (parties: readonly Party[], ct: CollectionSettings, dues: readonly Due[], day: number) =>
    collectionAlerts(parties, ct, dues, new Date(day)).length,
);

function Notice({ id, icon, title, small, target }: Banner) {
  const open = () => {
    // The backup screen starts a file at once when it finds this.
    if (id === "backup") sessionStore.set("tx.bk.go", "1");
    goToSection(target);
  };
  return (
    <button
      type="button"
      className={id === "backup" ? "tx-notice is-o" : "tx-notice"}
      onClick={open}
    >
      <NavIcon n={icon} />
      <span>
        <b>{title}</b>
        <small>{small}</small>
      </span>
    </button>
  );
}

const seenKey = "tx.glow.seen";
/** On a full device the answer can't be stored: it holds for this run. */
const wasOfferSeen = live(localStore.get(seenKey) === "1");

function BrightLookOffer({ section }: { section: Sections["current"] }) {
  const prefs = useLive(appearance);
  const wasSeen = useLive(wasOfferSeen);
  if (!offersBrightLook(section, prefs, wasSeen)) return null;
  const answer = (isWanted: boolean) => {
    if (isWanted) setAppearancePrefs({ ...prefs, look: "glow" });
    localStore.set(seenKey, "1");
    wasOfferSeen.set(true);
  };
  return (
    <fieldset className="tx-notice is-offer" aria-label="الشكل المشرق">
      <span aria-hidden="true">✨</span>
      <span>
        <b>جرّب الشكل المشرق</b>
        <small>ألوان زاهية وهيدر منوّر. بضغطة واحدة، وتقدر ترجع للشكل القديم من الإعدادات.</small>
      </span>
      <PlainButton compact onClick={() => answer(true)}>
        جرّبه
      </PlainButton>
      <PlainButton compact variant="ghost" aria-label="إخفاء" onClick={() => answer(false)}>
        لا شكراً
      </PlainButton>
    </fieldset>
  );
}
