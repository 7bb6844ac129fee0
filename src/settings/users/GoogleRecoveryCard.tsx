/*
 * Links a Google account to the signed-in admin's own record, or removes the link. Linking waits
 * for a sign-in through the host and then puts two values into the record: a masked address to
 * show and a hash of the address. The full address is not written there. Both actions change the
 * record through one helper and report themselves to the log, and the card draws nothing for other
 * users or without the host's bridge.
 */
import { useState } from "react";

import { currentUser } from "../../core/access/currentUser.ts";
import { googleClientConfig, signInForRecovery } from "../../core/access/googleClient.ts";
import { googleEmailHash, maskEmail } from "../../core/access/secrets.ts";
import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { driveErrorText, hasDriveBridge } from "../../core/host/driveBridge.ts";
import type { UserRecord } from "../../core/records/access.ts";
import { Callout } from "../../kit/Callout.tsx";

/**
 * The card below takes all of these except onPin.
 */
export interface UsersScreenProps {
  users: UserRecord[];
  /** Gets the newest list: a sync may have changed it since the last drawing. */
  setUsers: (change: (users: UserRecord[]) => UserRecord[]) => void;
  onLog: (action: string) => void;
  /** Leads to the PIN that guards deletions. */
  onPin: () => void;
}

/** Links the admin's Google account, with which he can replace a forgotten password. */
export function GoogleRecoveryCard({ users, setUsers, onLog }: Omit<UsersScreenProps, "onPin">) {
  const [message, setMessage] = useState("");
  const [isBusy, setBusy] = useState(false);
  // The role is read from the list, not from the session. With nobody signed in, no id matches.
  // The hooks stand above the early return because React needs the same ones at every drawing.
  const admin = users.find(({ id, role }) => id === currentUser()?.id && role === "admin");
  if (!admin || !hasDriveBridge()) return null;

  // Works on the newest list and finds the user by id: a sign-in can take long, and writing back
  // the list of this drawing would undo changes made meanwhile.
  const update = (change: (user: UserRecord) => UserRecord) =>
    setUsers((newest) => newest.map((user) => (user.id === admin.id ? change(user) : user)));

  const link = async () => {
    const client = googleClientConfig();
    // Stops before the busy state is set, so the button stays usable.
    if (!client.cid) return setMessage("ادخل بيانات جوجل في شاشة المزامنة الأول.");
    setBusy(true);
    setMessage("اتفتحت صفحة جوجل. سجّل الدخول بالحساب اللي عايز تسترجع بيه.");
    const { ok, signed, email, err = "x" } = await signInForRecovery(client);
    setBusy(false);
    // A successful answer without a signature or an address counts as a failure too, with "x" as
    // its code if none came.
    if (!ok || !signed || !email) return setMessage(driveErrorText(err));
    const gm = maskEmail(email);
    const g = googleEmailHash(email, admin.id);
    // Both fields are written together: the view takes g as the sign of a link and shows gm.
    update((user) => ({ ...user, g, gm }));
    onLog("ربط جوجل للاسترجاع");
    setMessage(`اتربط: ${gm}`);
  };
  const unlink = () => {
    // Deletes from a copy, since the record in the list must not change in place. The keys go
    // entirely, not just their values.
    update((user) => {
      const unlinked = { ...user };
      delete unlinked.g;
      delete unlinked.gm;
      return unlinked;
    });
    onLog("فك ربط جوجل للاسترجاع");
    setMessage("اتفك الربط.");
  };

  return (
    <Section label="استرجاع الباسورد بجوجل" heading>
      <p>
        لو نسيت الباسورد، تقدر ترجعه بتسجيل الدخول بنفس حساب جوجل المربوط هنا. الحساب بيتخزن مشفر
        ومش بيتعرض.
      </p>
      {admin.g ? (
        <p>
          الحساب المربوط: <b data-nolang="1">{admin.gm}</b>
        </p>
      ) : (
        <p>مفيش حساب جوجل مربوط لسه.</p>
      )}
      <div className="tx-actions">
        <Button variant="secondary" disabled={isBusy} onClick={() => void link()}>
          {admin.g ? "غيّر حساب جوجل" : "اربط حساب جوجل"}
        </Button>
        {admin.g && (
          <Button variant="secondary" onClick={unlink}>
            فك الربط
          </Button>
        )}
      </div>
      {message && <Callout tone="note" alert title={message} />}
    </Section>
  );
}
