import { type ReactNode, useEffect, useLayoutEffect, useState } from "react";

import { loggedInUser } from "../../core/access/currentUser.ts";
import {
  hasLock,
  loadUsers,
  lockSkipKey,
  openUsers,
  saveUsers,
  usersStore,
} from "../../core/access/users.ts";
import { appDisplayName } from "../../core/appInfo.ts";
import { AppLogo } from "../../core/forms/AppLogo.tsx";
import { isEnglishUi, saveLangPrefs } from "../../core/language/language.ts";
import { useLive } from "../../core/live.ts";
import type { UserRecord } from "../../core/records/access.ts";
import { reloadWhenStored } from "../../core/storage/flushAll.ts";
import { keepText, localStore } from "../../core/storage/localStore.ts";
import {
  areBooksShut,
  shutText,
  storageTrouble,
  storageTroubleText,
} from "../../core/storage/storageTrouble.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Page } from "../../kit/Page.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { PinAdvice } from "../../settings/users/PinAdvice.tsx";
import { goToDeletePin } from "../navigation/pageWalker.ts";
import { type NewAccess, withAdmin } from "./entryRules.ts";
import { FirstAdminForm } from "./FirstAdminForm.tsx";
import { ForgotForm } from "./ForgotForm.tsx";
import { LoginForm } from "./LoginForm.tsx";
import { RecoveryCodePanel } from "./RecoveryCodePanel.tsx";
import { useSessionEnd } from "./session.ts";
import { WipeForm } from "./WipeForm.tsx";

/** What the users on this device ask of whoever opens the program. */
const door = () => {
  const { users, isReadable } = openUsers();
  const isOpen = isReadable && !hasLock(users) && localStore.get(lockSkipKey) === "1";
  return { users, isReadable, isOpen };
};

/** Stands before the whole program; draws it only for a user who is logged in, or while nothing is locked. */
export function LockGate({ children }: { children: ReactNode }) {
  const user = useLive(loggedInUser);
  // Looked at when the page opens and after each logout: users that arrive meanwhile interrupt nobody's work.
  const [{ users, isReadable, isOpen }, setDoor] = useState(door);
  // After a crash the accounts may be put right a moment later.
  useEffect(() => {
    void usersStore().whenReady.then(() => setDoor(door()));
  }, []);
  const trouble = useLive(storageTrouble);
  const [view, setView] = useState<"login" | "forgot" | "wipe">("login");
  const [userName, setUserName] = useState("");
  const [newAccess, setNewAccess] = useState<NewAccess>();
  useSessionEnd((cause) => {
    setDoor(door());
    setView("login");
    if (cause !== "hidden") setUserName("");
  });
  const isIn = user !== null || isOpen;
  // The button that led here lies at the foot of a long form: on a phone the next screen would begin in its middle.
  useLayoutEffect(() => {
    scrollTo(0, 0);
  }, [isIn, view, newAccess]);
  if (isIn) return children;

  const enter = (admin: UserRecord) => loggedInUser.set(admin);
  const logIn = (found: UserRecord) => {
    localStore.set("acct.lastlogin.v1", JSON.stringify({ id: found.id, t: Date.now() }));
    enter(found);
  };
  const skip = () => {
    keepText(lockSkipKey, "1");
    setDoor({ users, isReadable, isOpen: true });
  };
  const keepNewAccess = ({ admin }: NewAccess) => {
    saveUsers(withAdmin(loadUsers(), admin));
    setNewAccess(undefined);
    enter(admin);
  };
  const goTo = (next: typeof view) => () => setView(next);

  if (newAccess)
    return (
      <LockFrame>
        <Group label="تم تفعيل القفل" heading>
          <RecoveryCodePanel code={newAccess.code} onDone={() => keepNewAccess(newAccess)} />
          <PinAdvice
            label="حفظت الكود، فعّل الرقم السري"
            onPin={() => {
              keepNewAccess(newAccess);
              goToDeletePin();
            }}
          />
        </Group>
      </LockFrame>
    );
  // Local storage may have been closed with the books: nobody knows whether there are users.
  if (areBooksShut(trouble) && !hasLock(users))
    return (
      <LockFrame>
        <Callout tone="bad" alert title={shutText} />
      </LockFrame>
    );
  if (!isReadable)
    return (
      <LockFrame>
        <Callout tone="bad" alert title="قائمة المستخدمين على الجهاز ده تالفة ومش راضية تتقرأ." />
        <WipeForm />
      </LockFrame>
    );
  // Otherwise a language that the device refuses looks like a dead button.
  const refusal = storageTroubleText(trouble);
  if (!hasLock(users))
    return (
      <LockFrame isFirst>
        {refusal && <Callout tone="bad" alert title={refusal} />}
        <FirstAdminForm onCreated={setNewAccess} onSkip={skip} />
      </LockFrame>
    );
  return (
    <LockFrame>
      {view === "login" && (
        <LoginForm
          users={users}
          userName={userName}
          onUserName={setUserName}
          onLogin={logIn}
          onForgot={goTo("forgot")}
        />
      )}
      {view === "forgot" && (
        <ForgotForm
          users={users}
          onRenewed={setNewAccess}
          onNoCode={goTo("wipe")}
          onBack={goTo("login")}
        />
      )}
      {view === "wipe" && <WipeForm onBack={goTo("login")} />}
    </LockFrame>
  );
}

interface LockFrameProps {
  /** Nobody has used the program on this device: it says what it is. */
  isFirst?: boolean;
  children: ReactNode;
}

const LockFrame = ({ isFirst, children }: LockFrameProps) => (
  <Page english={isEnglishUi}>
    <main className="tx-lock">
      <header>
        <AppLogo s={isFirst ? 96 : 150} full />
        <small>{appDisplayName}</small>
        {isFirst && (
          <>
            <p>دفتر محلك كله في مكان واحد: العملاء والفواتير والخزينة والمخزن.</p>
            <PlainButton variant="ghost" compact data-nolang="1" onClick={changeLanguage}>
              {isEnglishUi ? "العربية" : "English"}
            </PlainButton>
          </>
        )}
      </header>
      {children}
    </main>
  </Page>
);

function changeLanguage(): void {
  const language = isEnglishUi ? "ar" : "en";
  saveLangPrefs({ app: language, doc: language });
  reloadWhenStored();
}
