import type { Phrases } from "../phrases.ts";

export const dashboardPhrases: Phrases = {
  "عند {} عميل": "from {} customers",
  "لـ {} مورد": "to {} suppliers",
  "وصول {}": "arriving {}",
  "متأخرات عملاء أكتر من {} يوم": "Customers overdue by more than {} days",
  "مستحقات موردين متأخرة أكتر من {} يوم": "Debts to suppliers overdue by more than {} days",
  "متأخر أكتر من {} يوم:": "Overdue by more than {} days:",
  "شيكات مستحقة أو متأخرة ({})": "Cheques due or overdue ({})",
  "شحنات في الطريق ({})": "Shipments on the way ({})",
  "صفقات مفتوحة (البيع لسه ما اتسجلش على العميل) ({})":
    "Open deals (sale not yet posted to the customer) ({})",
  "آخر سعر صرف مسجل ({}): 1 $ = {} جنيه، و{} دينار.":
    "Latest exchange rate ({name}): 1 $ = {} pounds and {} dinars.",
  "معنديش نسخة": "I have no backup",
  "كمّل باللي ظاهر قدامي": "Go on with what I see",
  "أرقام الفترة": "This period",
  "أزرار سريعة": "Quick buttons",
  "الصنف ده مش موجود. يمكن يكون اتمسح.": "This item does not exist. It may have been deleted.",
  أهلاً: "Hello",
  "جرّب تاني": "Try again",
};
