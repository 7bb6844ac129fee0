import { stores } from "../../books/books.ts";
import { partiesOf } from "../../books/partySlots.ts";
import { areStoresReady } from "../../books/readiness.ts";
import { startSyncEffects } from "../../books/sync/syncEffects.ts";
import { currentDues } from "../../books/useBooks.ts";
import { keepActivityIn, logActivity } from "../../core/access/activityLog.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { wasTypedIn } from "../../core/forms/typedIn.ts";
import { hostWindow } from "../../core/host/host.ts";
import { forgetUserValues } from "../../core/live.ts";
import { endPassingMessage, showMessage, underWay } from "../../core/messages.ts";
import { backStack } from "../../core/navigation/backStack.ts";
import { canOpenSection } from "../../core/navigation/sections.ts";
import { appearance } from "../../settings/appearance/appearance.ts";
import { startWorkTimeCounter } from "../../settings/clock/workTimeCounter.ts";
import { seenUntil } from "../../team/chat/chat.ts";
import { messageOf, onProgramError, recordLastError } from "../errors/errorCapture.ts";
import { goBack } from "../frame/HeaderBar.tsx";
import { requestedSection } from "../navigation/navigation.ts";
import { dueAlarms, minuteTick } from "./dueAlerts.ts";
import { beepWhenDue } from "./dueBeep.ts";
import { addError } from "./errorList.ts";
import { checkHealthDaily } from "./healthScan.ts";
import { prepareFirstLook } from "./prepareFirstLook.ts";
import { listenToShortcuts } from "./shortcuts.ts";
import { keepSuggestionsInSight } from "./suggestionsInSight.ts";

/** Everything the shell does besides drawing. Returns the way to stop it all. */
export function startShellEffects(): () => void {
  keepActivityIn(stores.activity);
  const stops = [
    handleBackButton(),
    recordProgramErrors(),
    logEntryAndExit(),
    listenToShortcuts(goBack),
    tickEveryMinute(),
    noticeTyping(),
    keepSuggestionsInSight(),
    startSyncEffects({ section: requestedSection, minuteTick }),
    whenReady([
      keepAlarms,
      () => beepWhenDue(() => canOpenSection("due", appearance.get().off)),
      markChatSeen,
      checkHealthDaily,
      startWorkTimeCounter,
      prepareFirstLook,
    ]),
    requestedSection.subscribe(endPassingMessage),
    forgetUserValues,
  ];
  return () => stops.forEach((stop) => stop());
}

/** Runs once the books are open; stops what it started. One that fails on an odd record leaves the others alone. */
function whenReady(starts: readonly (() => () => void)[]): () => void {
  let stops: (() => void)[] = [];
  let isStopped = false;
  const tryStart = () => {
    if (isStopped || stops.length > 0 || !areStoresReady()) return;
    stops = starts.map((start) => {
      try {
        return start();
      } catch (thrown) {
        recordLastError(`start: ${messageOf(thrown)}`);
        return () => {};
      }
    });
  };
  for (const { whenReady: isRead } of Object.values(stores)) void isRead.then(tryStart);
  return () => {
    isStopped = true;
    stops.forEach((stop) => stop());
  };
}

function handleBackButton(): () => void {
  const phone = hostWindow.tabrixAndroid;
  backStack.start({
    exit:
      phone?.exit &&
      (() => {
        try {
          phone.exit?.();
        } catch {
          // The program stays open: nothing is lost, and the phone has other ways out.
        }
      }),
    hint: () =>
      showMessage({ ...underWay("اضغط رجوع مرة تانية للخروج من البرنامج."), forMs: 2500 }),
  });
  const onBack = () => backStack.handleBack();
  window.addEventListener("popstate", onBack);
  return () => window.removeEventListener("popstate", onBack);
}

function recordProgramErrors(): () => void {
  let last = 0;
  return onProgramError((text) => {
    if (/resizeobserver/i.test(text) || Date.now() - last < 4000) return;
    last = Date.now();
    stores.errors.set((errors) => addError(errors, text, last));
    showMessage('حصل خطأ في البرنامج. افتح "مركز الفحص والصحة" من المزيد لتفاصيله.');
  });
}

function logEntryAndExit(): () => void {
  // Behind the stored lines, so that the chain of the log holds.
  if (loggedInUser.get()) void stores.activity.whenReady.then(() => logActivity("تسجيل دخول"));
  const onExit = () => logActivity("تسجيل خروج");
  window.addEventListener("tx-act-logout", onExit);
  return () => window.removeEventListener("tx-act-logout", onExit);
}

function tickEveryMinute(): () => void {
  const timer = setInterval(() => minuteTick.set(minuteTick.get() + 1), 60_000);
  return () => clearInterval(timer);
}

function noticeTyping(): () => void {
  const notice = ({ target }: Event) => {
    if (target instanceof Element && target.closest("main")) wasTypedIn.set(true);
  };
  window.addEventListener("input", notice);
  const stop = requestedSection.subscribe(() => wasTypedIn.set(false));
  return () => {
    window.removeEventListener("input", notice);
    stop();
  };
}

/** Hands the phone the complete list of pending alarms whenever it may have changed. */
function keepAlarms(): () => void {
  const send = () => {
    const { byId } = partiesOf(stores.slot1.get(), stores.slot2.get(), stores.slot3.get());
    const alarms = dueAlarms(currentDues(), (id) => byId.get(id), stores.alarmHour.get() ?? 9);
    try {
      hostWindow.tabrixAndroid?.setAlarms?.(JSON.stringify(alarms));
    } catch {
      // An older app without alarms.
    }
  };
  if (!hostWindow.tabrixAndroid?.setAlarms) return () => {};
  send();
  const { dues, alarmHour, slot1, slot2, slot3 } = stores;
  const stops = [dues, alarmHour, slot1, slot2, slot3].map(({ subscribe }) => subscribe(send));
  return () => stops.forEach((stop) => stop());
}

function markChatSeen(): () => void {
  const mark = () => {
    if (requestedSection.get() !== "chat") return;
    const seen = stores.chatSeen.get();
    const until = seenUntil(stores.chat.get(), seen);
    if (until !== seen) stores.chatSeen.set(until);
  };
  const stops = [requestedSection.subscribe(mark), stores.chat.subscribe(mark)];
  return () => stops.forEach((stop) => stop());
}
