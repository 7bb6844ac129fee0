import type { Phrases } from "../phrases.ts";

/** Counting, production, orders, consignment goods, lost sales and labels. */
export const stockWorkPhrases: Phrases = {
  "اكتب المطلوب": "Enter what is wanted",
  "اكتب عند مين": "Enter who holds it",
  "لسه مش في المخزن؟ ضيفه كصنف جديد": "Not in stock yet? Add it as a new item",
  "اختار المنتج التام": "Choose the finished product",
  "اكتب الكمية الناتجة": "Enter the quantity produced",
  "ضيف الخامات": "Add the materials",
  "التصنيع والأمانات": "Production and consignment",
  "البضاعة الأمانة": "Consignment goods",
  "جرد واقتراح شراء": "Count and purchasing",

  // Stock-take
  "اكتب اللي عديته قدام الصنف": "Enter what you counted beside the item",
  "اللي اتعد زي الدفتر، مفيش فرق يتسجل":
    "The count agrees with the books: there is nothing to record",
  "جرد مخزن": "Stock-take",
  "جرد المخزن": "Warehouse stock-take",
  "بحث في الجرد": "Search the stock-take",
  "ابحث عن صنف": "Search for an item",
  "مفيش أصناف في المخزن ده.": "There are no items in this warehouse.",
  "اختار المخزن، اكتب الكمية اللي عديتها فعلا قدام كل صنف، وسيب اللي ما عديتوش فاضي. الفرق بيظهر فورا، ومفيش حاجة بتتسجل غير لما تدوس «تسجيل الفروقات».":
    "Choose the warehouse, type the quantity you counted beside each item, and leave the others empty. The difference shows at once; nothing is recorded until you tap “Record differences”.",
  "العد الفعلي": "Counted",
  الفرق: "Difference",
  "عد {}": "Count of {name}",
  "مش رقم": "Not a number",
  "الرصيد اتغيّر بعد العد، عدّه تاني": "Stock changed since, count again",
  مظبوط: "Matches",
  "تسجيل {} فرق جرد في {}؟ هتتضاف حركات تسوية وسجل الحركات القديم مايتغيرش.":
    "Record {} stock-take differences in {name}? Adjustments are added; earlier movements stay as they are.",
  "تسجيل {} فرق جرد في المخزن الرئيسي؟ هتتضاف حركات تسوية وسجل الحركات القديم مايتغيرش.":
    "Record {} stock-take differences in the main warehouse? Adjustments are added; earlier movements stay as they are.",
  "جرد {}: {} صنف": "Stock-take {name}: {} items",
  "اتسجلت {} تسوية جرد في {}.": "{} stock-take adjustments recorded in {name}.",
  "اتسجلت {} تسوية جرد في المخزن الرئيسي.":
    "{} stock-take adjustments recorded in the main warehouse.",
  "تسوية جرد في {}: العد {} والرصيد {}":
    "Stock-take adjustment in {name}: counted {}, in the books {}",
  "مسح العد": "Clear the counts",
  "كل اللي اتعد في المخزن ده هيتمسح. تمسحه؟":
    "Everything counted in this warehouse will be cleared. Clear it?",
  "تسجيل {} فرق": "Record {} differences",
  "تسجيل الفروقات": "Record differences",

  // Purchase suggestion
  "اقتراح شراء": "What to buy",
  "اقتراح كميات الشراء": "Suggested purchases",
  "احسب من آخر (يوم)": "Based on the last (days)",
  "عايز المخزون يكفي (يوم)": "Stock should last (days)",
  "مفيش حركات صرف في المدة دي.": "Nothing went out of stock in this period.",
  صُرف: "Out",
  يكفي: "Lasts",
  "أقل من يوم": "Under a day",
  "مقترح شراء": "Buy",
  كفاية: "Enough",
  "اقتراح-شراء.csv": "what-to-buy.csv",
  "المباع في المدة": "Sold in the period",
  "متوسط يومي": "Daily average",
  "يكفي كام يوم": "Days it lasts",
  "تقدير من حركات البيع والصرف الفعلية في المدة اللي تختارها (من غير النقل بين المخازن وتسويات الجرد). مش توقع مضمون، وتقدر تغير المدتين.":
    "An estimate from what really went out in the chosen period, without transfers between warehouses and stock-take adjustments. It is no guaranteed forecast, and you can change both periods.",

  // Production
  "اعمل أمر لكل تشغيلة: اختار الخامات والكميات، واكتب الأجور والكهربا والإهلاك بأرقامك إنت. التطبيق بيحسب تكلفة الوحدة الحقيقية، وعند التنفيذ بيخصم الخامات من المخزن ويضيف المنتج التام.":
    "Make an order for each run: choose the materials and quantities, and enter wages, electricity and depreciation with your own figures. The app works out the real unit cost; executing the order takes the materials out of stock and adds the finished product.",
  "+ أمر تصنيع جديد": "+ New production order",
  الأوامر: "Orders",
  "أمر {}": "Order {}",
  مسودة: "Draft",
  "اتنفذ {}": "Executed {}",
  "{} وحدة": "{} units",
  "أمر تصنيع {}": "Production order {}",
  "رجوع للأوامر": "Back to the orders",
  "الأمر ده اتنفذ في {}. ألغِ التنفيذ لو عايز تعدّل.":
    "This order was executed on {}. Undo it to make changes.",
  "كل اللي بتكتبه بيتحفظ لوحده. المخزون مبيتغيرش غير لما تدوس «تنفيذ الأمر».":
    "What you type is saved automatically. Stock changes only when you tap “Execute”.",
  "المنتج التام (اللي هيتعمل)": "Finished product",
  "{}: لسه مفيش أصناف في المخزن. أضفها من «الأصناف» الأول.":
    "{name}: there are no items in stock yet. Add them under “Items” first.",
  غيّر: "Change",
  "مفيش صنف بالاسم ده في القسم.": "No item of this name in the section.",
  "الكمية الناتجة": "Quantity produced",
  الخامات: "Materials",
  "خامة {}": "Material {}",
  "+ إضافة خامة": "+ Add a material",
  "شيل الخامة": "Remove the material",
  "تكلفة الوحدة بتتملي من آخر سعر شراء مسجل بنفس العملة، وتقدر تعدّلها.":
    "The unit cost comes from the last purchase in the same currency, and you can change it.",
  "تكلفة الوحدة": "Unit cost",
  "المتاح في المخزن:": "In stock:",
  "الكمية أكبر من المتاح في المخزن.": "More than there is in stock.",
  "تكاليف تانية (بأرقامك)": "Other costs (your own figures)",
  "تكاليف تانية": "Other costs",
  "شيل البند": "Remove the cost",
  "عمالة وأجور": "Labour and wages",
  كهربا: "Electricity",
  "إهلاك ماكينات": "Machine depreciation",
  "تعبئة وتغليف": "Packing",
  "مصروف تاني": "Other expense",
  "التكلفة الحقيقية": "Real cost",
  "إجمالي التشغيلة": "Total of the run",
  "سعر البيع المسجل": "Sale price",
  "فيه خامة من غير سعر، فالتكلفة دي ناقصة.":
    "A material has no price, so this cost is not complete.",
  "سعر البيع المسجل للصنف أقل من تكلفة الوحدة. راجع السعر (لو سعر الصنف بعملة تانية متقارنش).":
    "The item’s sale price is below its unit cost. Check the price (do not compare prices in different currencies).",
  "تنفيذ الأمر (يخصم الخامات ويضيف المنتج)": "Execute (materials out, product in)",
  "اتنفذ أمر التصنيع {}: الخامات اتخصمت والمنتج اتضاف للمخزن بتكلفة {} {} للوحدة.":
    "Production order {} executed: the materials went out and the product came in at {} {} a unit.",
  "إلغاء التنفيذ (يرجّع المخزون)": "Undo (puts the stock back)",
  "إنتاج يوم {} هيخرج من المخزن. لتشغيلة جديدة اعمل أمر تصنيع جديد. تلغي تنفيذه؟":
    "What was made on {} will leave the stock. To make more, add a new production order. Undo it?",
  "مسح الأمر": "Delete the order",
  "اتمسح الأمر.": "Order deleted.",

  "السجل ده مش موجود. يمكن يكون اتمسح.": "This record does not exist. It may have been deleted.",

  // Orders
  "طلب جديد": "New order",
  "لوحة الطلبات": "Orders",
  "الطلب (إيه المطلوب)": "What is ordered",
  "مثال: 20 كيس أرز": "e.g. 20 bags of rice",
  "القيمة (اختياري)": "Value (optional)",
  "موعد التسليم (اختياري)": "Delivery date (optional)",
  "المندوب (اختياري)": "Rep (optional)",
  المندوب: "Sales rep",
  "اسم المندوب أو السواق": "Name of the rep or driver",
  "سجّل الطلب": "Save the order",
  "متابعة الطلبات من أول ما يتسجل لحد ما يتسلم. ده بس متابعة حالة، مفيش قيود حسابية بتتعمل.":
    "Follows orders from the moment they are taken until they are delivered. It only tracks their state; nothing is posted to the accounts.",
  الشغّال: "Open",
  جديد: "New",
  بيتجهز: "Preparing",
  اتشحن: "Shipped",
  اتسلم: "Delivered",
  اتلغى: "Cancelled",
  تسليم: "Delivery",
  "مندوب:": "Rep:",
  "من غير مندوب": "No rep",
  "فات ميعاده": "overdue",
  "مفيش طلبات في العرض ده.": "No orders in this view.",
  "اتسجل الطلب: {} ({}).": "Order saved: {name} ({name}).",
  "الطلب بقى «{}»: {} ({}).": "Order is now “{name}”: {name} ({name}).",
  "حذف طلب: {} {}": "Order deleted: {name} {name}",

  // Consignment goods
  "الموجود عند الناس دلوقتي": "With customers and reps now",
  "مفيش بضاعة أمانة برة دلوقتي.": "No consignment goods are out now.",
  "عند مين (عميل أو مندوب)": "Who has them (customer or rep)",
  "سجّل البضاعة اللي سبتها أمانة عند عميل أو مندوب، وبعدين علّم إنها اتباعت أو رجعت. ده سجل متابعة بس: مفيش خصم من المخزن ولا قيود حسابية.":
    "Note the goods you left with a customer or rep, and later mark them as sold or returned. It is only a log: nothing leaves the stock and nothing is posted.",
  تصفية: "Filter",
  عنده: "With them",
  اتباع: "Sold",
  رجع: "Returned",
  "اتسجلت أمانة: {} عند {}.": "Consignment saved: {name} with {name}.",
  "حذف بضاعة أمانة: {} {}": "Consignment goods deleted: {name} {name}",

  // Lost sales
  "اكتب الاسم أو اختار": "Type the name or choose",
  "الكمية المطلوبة": "Quantity asked for",
  "مش موجود عندنا": "We don't have it",
  "السعر غالي": "Price too high",
  الجودة: "Quality",
  "راح لمنافس": "Went to a competitor",
  "النوع أو المقاس مش متوفر": "Type or size not available",
  "سبب تاني": "Other reason",
  "لما زبون يمشي من غير ما يشتري، سجّل الصنف والسبب. بعد فترة هتعرف إيه اللي لازم تجيبه أو تغيّر سعره.":
    "When a customer leaves without buying, note the item and the reason. After a while you know what to stock and which prices to change.",
  "سجّل مبيعة ضايعة": "Record a lost sale",
  "مفيش مبيعات ضايعة مسجلة في الفترة دي.": "No lost sales recorded in this period.",
  "أكتر أصناف الزبون طلبها ومالقاهاش": "What customers asked for most and did not get",
  "آخر اللي اتسجل": "Latest",
  "{} مرة": "{} times",
  "اتسجلت مبيعة ضايعة: {} ({}).": "Lost sale saved: {name} ({name}).",

  // Labels
  "اسم الصنف أو الباركود": "Item name or barcode",
  "مفيش أصناف عليها باركود لسه. سجّل الباركود من شاشة المخزون.":
    "No items have a barcode yet. Add barcodes on the stock screen.",
  "اختار الأصناف واكتب عدد الملصقات لكل صنف، وبعدين اطبع على ورق A4 (أو احفظ PDF). الباركود بيتعمل من رقم الباركود المسجل للصنف.":
    "Choose how many labels each item gets, then print on A4 paper or save a PDF. The barcode is made from the item’s own barcode number.",
  "{} صنف مالوش باركود مش ظاهرين هنا.": "Not shown here: {} items without a barcode.",
  "شكل الورقة": "Sheet",
  "الأعمدة في الصفحة": "Columns",
  "السعر على الملصق": "Price on the label",
  "من غير": "Without",
  "مع السعر": "With price",
  "ورق A4 أو PDF": "A4 paper or PDF",
  "{} ملصق": "{} labels",
  اطبع: "Print",
  "اطبع {} ملصق": "Print {} labels",
  "أمر التصنيع ده مش موجود. يمكن يكون اتمسح.":
    "This production order is gone. It may have been deleted.",
  "الأمر ده اتنفذ قبل كده.": "This order was executed before.",
  "فيه رقم مش واضح. صلّحه الأول.": "A number is not clear. Correct it first.",
  "اختار المنتج التام واكتب الكمية الأول.":
    "Choose the finished product and enter its quantity first.",
  "كل خامة لازم لها صنف وكمية.": "Every material needs an item and a quantity.",
  "خامة لأمر تصنيع {}": "Material for production order {}",
  "إنتاج أمر تصنيع {}": "Output of production order {}",
  "تنفيذ أمر تصنيع {}": "Production order executed: {name}",
  "الأمر ده مش متنفذ.": "This order has not been executed.",
  "إلغاء تنفيذ أمر تصنيع {}": "Execution undone: production order {name}",
  "اتلغى تنفيذ الأمر {} والمخزون رجع زي ما كان.":
    "Execution of order {} undone. The stock is as it was.",
};
