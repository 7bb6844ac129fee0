/** What the user calls the records of a large store. */
const storeNames: Readonly<Record<string, string>> = {
  "acct.slot1.v1": "العملاء والموردين",
  "acct.slot2.v1": "العملاء والموردين",
  "acct.slot3.v1": "العملاء والموردين",
  "acct.inv.v1": "المخزون",
  "acct.cash.v1": "الخزن والبنوك",
  "acct.deals.v1": "الصفقات",
  "acct.ship.v1": "الشحنات",
  "acct.chq.v1": "الشيكات",
  "acct.docs.v1": "الفواتير والسندات",
  "acct.wgh.v1": "الميزان",
  "acct.act.v1": "سجل النشاط",
  "acct.asg.v1": "التكليفات",
  "acct.rates.v1": "أسعار الصرف",
  "acct.bk.hist.v1": "نقط الاسترجاع",
  "acct.bin.v1": "سلة المحذوفات",
  "acct.arch.v1": "الأرشيف",
  "acct.due.v1": "المستحقات",
  "acct.users.v1": "المستخدمين",
  "acct.set.v1": "الإعدادات",
  "acct.prt.v1": "كارتات الشكاير",
  "acct.pd.v1": "تصميمات الشكاير",
  "acct.lgo.v1": "اللوجوهات",
  "acct.sht.v1": "ملفات الإكسيل",
  "acct.xin.v1": "فواتير التصدير",
  "acct.impb.v1": "الملفات المستوردة",
  "acct.chg.v1": "أوقات التعديل",
};

/** The names of these stores, each once. */
export const namesOfStores = (keys: readonly string[]) => [
  ...new Set(keys.map((key) => storeNames[key] ?? "بيانات تانية")),
];
