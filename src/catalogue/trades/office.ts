import type { BusinessTemplate } from "../../core/records/catalogue.ts";
import { list, makeSection } from "../names.ts";

export const office = (): BusinessTemplate => ({
  k: "adm",
  n: "إدارية ومكتبية",
  secs: [
    makeSection(
      "ad-sta",
      "أدوات مكتبية",
      "قطعة",
      list`ورق A4، ورق A3، أقلام جاف، أقلام تحديد، ملفات، دوسيهات، دباسة، دبابيس دباسة، خرامة، مقص، شريط لاصق، أظرف، دفتر فواتير`,
    ),
    makeSection(
      "ad-ofc",
      "مصروفات المكتب",
      "بند",
      list`إيجار المكتب، كهرباء، مياه، إنترنت، تليفون، نظافة، ضيافة، صيانة`,
    ),
    makeSection(
      "ad-sal",
      "مرتبات وأجور",
      "شهر",
      list`مرتبات، حوافز، بدلات، عمل إضافي، تأمينات اجتماعية`,
    ),
    makeSection(
      "ad-svc",
      "خدمات إدارية",
      "خدمة",
      list`استشارة، تخليص أوراق، ترجمة، تصوير وطباعة، محاسبة، شحن مستندات`,
    ),
    makeSection(
      "ad-it",
      "أجهزة وبرامج",
      "قطعة",
      list`لابتوب، كمبيوتر مكتبي، شاشة، طابعة، حبر طابعة، راوتر، اشتراك برنامج`,
    ),
  ],
});
