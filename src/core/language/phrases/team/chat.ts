import type { Phrases } from "../phrases.ts";

/** Messages of the team. */
export const chatPhrases: Phrases = {
  "لوحة رسائل الفريق": "Team message board",
  "الرسائل بتوصل للباقيين عن طريق المزامنة خلال حوالي دقيقة (مش لحظية). آخر مزامنة:":
    "Messages reach the others with the next sync, in about a minute. Last sync:",
  "المزامنة مش شغالة": "Sync is off",
  "فتح المزامنة": "Open sync",
  "الرسائل هتفضل على الجهاز ده بس. فعّل المزامنة علشان توصل للأجهزة التانية.":
    "Messages stay on this device. Turn on sync to reach the other devices.",
  "اكتب اسمك علشان زمايلك يعرفوك في الدردشة": "Enter your name so that the others know who writes",
  "اسمك في الدردشة": "Your name in the chat",
  اسمك: "Your name",
  الرسائل: "Messages",
  "لسه ما فيش رسايل. اكتب أول رسالة للفريق.": "No messages yet. Write the first one to your team.",
  "· ☁ اتحفظت على السحابة": "· ☁ Saved in the cloud",
  "· على جهازك": "· On your device",
  "حذف الرسالة": "Delete the message",
  الرسالة: "Message",
  "اكتب رسالة للفريق...": "Write to your team…",
  إرسال: "Send",
};
