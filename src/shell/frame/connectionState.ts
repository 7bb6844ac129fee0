import type { SyncStatus } from "../../books/sync/syncStatus.ts";
import type { SyncMeta } from "../../core/records/backup.ts";

export interface Connection {
  /** Colour class of the pill. */
  tone: "ok" | "off" | "warn" | "err";
  text: string;
  /** What a press does, for those who may open the synchronisation. */
  press?: "enable" | "open" | "run";
}

interface Circumstances {
  isOnline: boolean;
  hasDrive: boolean;
  sync: Pick<SyncMeta, "on" | "off" | "email">;
  status: SyncStatus;
}

/** The network and the synchronisation in one line. */
export function connectionState({
  isOnline,
  hasDrive,
  sync: { on, off, email },
  status,
}: Circumstances): Connection {
  if (!isOnline) return { tone: "warn", text: "مفيش نت · شغال محلي وهيتزامن لما النت يرجع" };
  if (!hasDrive) return { tone: "ok", text: "متصل بالنت · البيانات محفوظة في المتصفح ده" };
  // Google wants a new sign-in: nobody here has stopped it.
  if (!on && !off && email)
    return { tone: "err", text: "المزامنة وقفت · لازم تسجل الدخول بجوجل تاني", press: "enable" };
  if (!on)
    return {
      tone: "off",
      text: "متصل بالنت · النسخ الاحتياطي التلقائي مقفول، اضغط لتفعيله",
      press: "enable",
    };
  if (status.st === "err")
    return { tone: "err", text: "مشكلة في المزامنة · اضغط للتفاصيل", press: "open" };
  if (status.st === "busy") return { tone: "ok", text: "متصل · جاري المزامنة..." };
  return { tone: "ok", text: `متصل · متزامن${status.at && ` · ${status.at}`}`, press: "run" };
}
