import { crossNames, list, prefixEach, uniqueNames } from "../names.ts";

const peanutShellSizes = list`مقاس 6/8، مقاس 7/9، مقاس 8/10، مقاس 9/11، مقاس 10/12، مقاس 11/13، مقاس 13/15، أندر سايز، سايز مخلوط`;
const peanutCountGrades = list`عدد 38/42، عدد 40/50، عدد 50/60، عدد 60/70، عدد 70/80، عدد 80/90`;
const peanutOrigins = list`صيني، مصري، هندي، سوداني، أمريكي، أرجنتيني، جنوب أفريقي`;
const peanutVarieties = list`رانر، فيرجينيا، سبانش، فالنسيا`;

// No phrases: names of goods
export const roasterPeanutItems = () =>
  uniqueNames([
    ...crossNames(
      list`فول سوداني بالقشر، فول سوداني بالقشر محمص، فول سوداني بالقشر مملح، فول سوداني بالقشر مسلوق`,
      peanutShellSizes,
    ),
    ...prefixEach("فول سوداني بالقشر", [...peanutOrigins, ...peanutVarieties]),
    ...crossNames(
      list`فول سوداني مقشر، فول سوداني مقشر أحمر الجلد، فول سوداني منزوع الجلد، فول سوداني مقشر محمص،
        فول سوداني مقشر محمص مملح، فول سوداني مقسوم`,
      peanutCountGrades,
    ),
    ...prefixEach("فول سوداني مقشر", [...peanutOrigins, ...peanutVarieties]),
    ...list`فول سوداني مقسوم نصفين، فول سوداني مجروش، فول سوداني مجروش ناعم، فول سوداني مطحون، فول سوداني مغطى،
      فول سوداني بالعسل، فول سوداني بالسمسم، فول سوداني بالشطة والليمون، فول سوداني بالجبنة، فول سوداني بالكراميل،
      فول سوداني بالشوكولاتة، فول سوداني مدخن، فول سوداني كسر، زبدة فول سوداني ناعمة، زبدة فول سوداني خشنة، زيت فول سوداني`,
  ]);

const almondVarieties = list`نونباريل كاليفورنيا، كارمل، مونتيري، إسباني مارونا، إيطالي، إيراني، تركي، أسترالي`;
const almondForms = list`بالقشر، مقشر، مقشر محمص، مقشر محمص مملح، مسلوق (بلانشد)، شرائح، مفروم، مطروق، مجروش، أعواد، مطحون (دقيق لوز)`;
const cashewGrades = list`W180، W210، W240، W320، W450، SW240، SW320، LWP، SWP، BB، قطع كسر`;
const cashewOrigins = list`هندي، فيتنامي، أفريقي، تنزاني، برازيلي، إندونيسي`;
const pistachioKinds = list`حلبي، إيراني أحمد آقائي، إيراني كله قوشي، إيراني فندقي، إيراني أكبري، أمريكي، تركي عنتاب، سوري، أفغاني، مصري`;
const pistachioForms = list`بالقشر مفتوح، بالقشر مقفول، بالقشر محمص مملح، مقشر أخضر، مقشر نيء، مقشر محمص، مقشر مفروم، مقشر مجروش، مقشر شرائح`;
const pistachioSizes = list`21/23، 22/24، 24/26، 26/28، 28/30، 30/32، 32/34`;
const walnutOrigins = list`صيني، أمريكي، شيلي، إيراني، تركي، مصري، أوكراني`;
const walnutForms = list`بالقشر، عين جمل نصفين فاتح، عين جمل نصفين كهرماني، عين جمل أرباع، عين جمل مكسور، مفروم، مطحون`;
const hazelnutOrigins = list`تركي، إيطالي، جورجي، أذربيجاني، شيلي`;
const hazelnutForms = list`بالقشر، مقشر 11/13 مم، مقشر 13/15 مم، مقشر محمص، مسلوق (بلانشد)، مجروش، مفروم، مطحون`;

// No phrases: names of goods
export const roasterNutItems = () =>
  uniqueNames([
    ...crossNames(prefixEach("لوز", almondVarieties), list`بالقشر، مقشر`),
    ...prefixEach("لوز", almondForms),
    ...prefixEach("كاجو", [
      ...cashewGrades,
      ...cashewOrigins,
      ...list`خام، محمص، محمص مملح، محمص بدون ملح، بالشطة والليمون، بالعسل، مدخن، مغطى بالشوكولاتة`,
    ]),
    ...prefixEach("فستق", [...pistachioKinds, ...pistachioForms]),
    ...prefixEach("فستق بالقشر", prefixEach("مقاس", pistachioSizes)),
    ...prefixEach("جوز", [...walnutOrigins, ...walnutForms]),
    ...prefixEach("بندق", [...hazelnutOrigins, ...hazelnutForms]),
    ...prefixEach("صنوبر", list`صيني، باكستاني، تركي، روسي، كوري، أفغاني`),
    ...list`صنوبر درجة أولى، صنوبر درجة ثانية، صنوبر محمص، بيكان بالقشر، بيكان أنصاف، بيكان بالكراميل، مكاديميا بالقشر،
      مكاديميا مقشر محمص، جوز برازيلي، أبو فروة نيء، أبو فروة مشوي، أبو فروة مقشر، جوز هند حب، جوز هند مبشور ناعم،
      جوز هند مبشور خشن، جوز هند شرائح، جوز هند مكعبات، مكسرات مشكلة فاخر، مكسرات مشكلة سوبر، مكسرات مشكلة نية،
      مكسرات مشكلة اقتصادي، مكسرات حلواني مجروشة`,
  ]);
