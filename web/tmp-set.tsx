/*
 * Shows one group of settings screens with sample data, picked by the address parameter `s`.
 * Language, host, users and the logged-in admin are set up before the single render at the end.
 * Log entries pass through `logActivity` into `acts`, which the activity screen gets as a prop.
 */
import { createRoot } from "react-dom/client";
import { useState } from "react";
import { applyInterfaceLanguage, isEnglishUi } from "../src/core/language/language.ts";
import { loggedInUser } from "../src/core/access/currentUser.ts";
import { makeUser, saveUsers } from "../src/core/access/users.ts";
import { allRights } from "../src/core/access/rights.ts";
import { keepActivityIn, logActivity } from "../src/core/access/activityLog.ts";
import { fakeHost } from "../test/fakeHosts.ts";
import { Page } from "../src/kit/Page.tsx";
import { UsersScreen } from "../src/settings/users/UsersScreen.tsx";
import { ProtectionCard } from "../src/settings/users/ProtectionCard.tsx";
import { DeletePinCard } from "../src/settings/users/DeletePinCard.tsx";
import { ActivityLogScreen } from "../src/settings/logs/ActivityLogScreen.tsx";
import { DeletionLogScreen } from "../src/settings/logs/DeletionLogScreen.tsx";
import { DeletePinDialog } from "../src/core/access/DeletePinDialog.tsx";
import { DeleteReasonPrompt } from "../src/core/forms/DeleteReasonPrompt.tsx";
applyInterfaceLanguage();
const q = new URLSearchParams(location.search);
if (q.get("dark")) document.documentElement.dataset.dark = "1";
fakeHost({ kind: "android", answers: { signin: { ok: true, signed: true, email: "mahmoud@shop.com" } } });
const admin = makeUser({ name: "محمود عبد الرحمن", userName: "mahmoud", password: "1234", role: "admin", perms: allRights });
const staff = makeUser({ name: "منى", userName: "mona", password: "1234", role: "staff", perms: ["pos", "inv"] });
const off = { ...makeUser({ name: "كريم السيد إبراهيم عبد الحليم", userName: "karim", password: "1234", role: "staff", perms: ["pos"] }), off: true };
saveUsers([admin, staff, off]);
loggedInUser.set(admin);
let acts: any[] = [];
// The sink receives an updater function, as a React state setter would, and applies it to `acts`.
// It has to be in place before the loop below for those entries to land here.
keepActivityIn({ set: (f: any) => { acts = f(acts); } });
for (const a of ["تسجيل دخول", "فاتورة رقم ف-0012", "إضافة موظف: منى", "تعديل صلاحيات: منى", "تصدير ملف PDF: كشف حساب", "حذف حساب: نجمة", "نسخة احتياطية: حفظ ملف"]) logActivity(a);
// Moves the entry at index 0 back two days, 172800000 ms. An empty `acts` would throw here, so the
// loop must run first.
acts[0].t -= 86400000 * 2;
/**
 * Times count back from page load: 3600000 ms is one hour, 7200000 two, so the newer comes first.
 * The second has an empty `by`.
 */
const auds = [{ id: "au1", at: Date.now() - 3600000, kind: "doc", what: "حذف فاتورة رقم ف-0007 باسم شركة النور للتجارة والتوريدات العمومية", why: "اتسجلت مرتين", by: "منى" }, { id: "au2", at: Date.now() - 7200000, kind: "restore", what: "صنف: سكر", why: "استرجاع من السلة", by: "" }];
function App() {
  const [users, setUsers] = useState([admin, staff, off]);
  const s = q.get("s");
  // An `s` matching none of the four names leaves the main area empty. `acts` is no React state:
  // entries logged later show only once something else, such as `setUsers`, renders again.
  return <Page english={isEnglishUi}><DeletePinDialog hasBackButton={false} /><main className="tx-main">
    {s === "users" && <UsersScreen users={users} setUsers={setUsers} onLog={logActivity} />}
    {s === "act" && <ActivityLogScreen acts={acts} auds={auds} onMsg={(t) => console.log("MSG", t)} />}
    {s === "aud" && <DeletionLogScreen recs={auds} />}
    {s === "cards" && <><ProtectionCard users={users} go={() => {}} onLogout={() => {}} /><DeletePinCard /><section className="tx-group"><DeleteReasonPrompt onOk={(r) => console.log("OK", r)} onNo={() => {}} /></section></>}
  </main></Page>;
}
createRoot(document.getElementById("root")!).render(<App />);
