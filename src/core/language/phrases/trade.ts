import type { Phrases } from "./phrases.ts";

export const tradePhrases: Phrases = {
  مصاريف: "Expenses",
  'الوصول المتوقع عدّى بـ {} يوم والشحنة لسه مش "وصلت"':
    'Expected arrival passed {} days ago, and the shipment is not yet "Arrived"',
  "الوصول المتوقع النهاردة": "Expected arrival today",
  "الوصول المتوقع بعد {} يوم": "Expected arrival in {} days",
  "سداد المورد متأخر {} يوم": "Payment to the supplier {} days late",
  "سداد المورد النهاردة": "Payment to the supplier due today",
  "سداد المورد بعد {} يوم": "Payment to the supplier due in {} days",
};
