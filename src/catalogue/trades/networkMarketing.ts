import type { BusinessTemplate } from "../../core/records/catalogue.ts";
import { list, makeSection } from "../names.ts";

export const networkMarketing = (): BusinessTemplate => ({
  k: "mlm",
  n: "تسويق شبكي",
  secs: [
    makeSection(
      "ml-prod",
      "منتجات الشركة",
      "قطعة",
      list`منتجات العناية بالبشرة، منتجات العناية بالشعر، عطور، مكياج، مكملات غذائية، منتجات تخسيس، منظفات منزلية، أدوات منزلية`,
    ),
    makeSection(
      "ml-kit",
      "باقات التسجيل",
      "باقة",
      list`باقة بداية، باقة متوسطة، باقة كبيرة، تجديد سنوي`,
    ),
    makeSection(
      "ml-com",
      "عمولات ونقاط",
      "بند",
      list`عمولة مباشرة، عمولة فريق، عمولة قيادة، نقاط شراء، مكافأة رتبة، خصم موزع`,
    ),
    makeSection(
      "ml-ev",
      "فعاليات وتدريب",
      "فعالية",
      list`ندوة، ورشة تدريب، لقاء فريق، مؤتمر سنوي، حفل تكريم`,
    ),
    makeSection(
      "ml-ship",
      "شحن وتوصيل",
      "طلب",
      list`شحن داخل القاهرة، شحن محافظات، شحن دولي، تحصيل عند الاستلام`,
    ),
  ],
});
