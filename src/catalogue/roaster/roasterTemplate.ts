import type { BusinessTemplate, ItemSection } from "../../core/records/catalogue.ts";
import { list, makeSection, uniqueNames } from "../names.ts";
import { roasterDriedFruitItems } from "./driedFruitItems.ts";
import { roasterCoffeeItems, roasterHerbItems, roasterTeaItems } from "./drinkItems.ts";
import { roasterLegumeItems, roasterSeedItems } from "./grainItems.ts";
import { roasterGroceryItems } from "./groceryItems.ts";
import { roasterNutItems, roasterPeanutItems } from "./nutItems.ts";
import { roasterSpiceItems, roasterSpiceMixItems } from "./spiceItems.ts";
import { roasterSnackItems, roasterSweetItems } from "./sweetItems.ts";

/** What a roaster sells every day, by section. The long lists follow it. */
const ownSections = () => [
  makeSection(
    "rs-leg",
    "بقوليات المحمصة",
    "كيلو",
    list`فول تدميس، عدس أصفر، عدس بجبة، حمص شامي، لوبيا بيضاء، فاصوليا بيضاء، ترمس، حلبة حصى`,
  ),
  makeSection(
    "rs-nut",
    "مكسرات وسوداني محمص",
    "كيلو",
    list`لوز محمص، فستق محمص، بندق محمص، عين جمل مقشر، سوداني محمص، سوداني مملح، مكسرات مشكلة`,
  ),
  makeSection(
    "rs-roast",
    "لب ومحمصات",
    "كيلو",
    list`لب أبيض، لب سوري، لب أسمر، لب خشب، لب قرع، حمص محمص، ذرة محمصة، سمسم محمص`,
  ),
  makeSection(
    "rs-spice",
    "عطارة وبهارات",
    "كيلو",
    list`كمون مطحون، كزبرة ناشفة، فلفل أسود مطحون، شطة مطحونة، كركم مطحون، قرفة مطحونة، حبهان، قرنفل مسمار`,
  ),
  makeSection(
    "rs-mix",
    "خلطات وبهارات مخلوطة",
    "كيلو",
    list`بهارات مشكلة، خلطة فلافل، خلطة كشري، دقة بلدي، بهارات المحل المخصوصة`,
  ),
  makeSection(
    "rs-herb",
    "أعشاب العطار",
    "كيلو",
    list`كركديه، ينسون، نعناع ناشف، بابونج، تليو، مريمية، تمر هندي، خروب`,
  ),
  makeSection(
    "rs-cof",
    "بن وقهوة",
    "كيلو",
    list`بن سادة فاتح، بن سادة وسط، بن سادة غامق، بن محوج فاتح، بن محوج وسط، بن محوج غامق`,
  ),
  makeSection("rs-tea", "شاي", "كيلو", list`شاي ناعم، شاي خشن، شاي فتلة، شاي أخضر`),
  makeSection(
    "rs-dry",
    "ياميش وفواكه مجففة",
    "كيلو",
    list`زبيب، مشمشية، قراصيا، قمر الدين، تين مجفف، تمر، جوز هند مبشور`,
  ),
  makeSection("rs-groc", "بقالة المحمصة", "قطعة", list`سكر، أرز، زيت، سمنة، مكرونة، دقيق، ملح، خل`),
  makeSection(
    "rs-sweet",
    "عسل وحلاوة وحلويات",
    "قطعة",
    list`عسل نحل، عسل أسود، حلاوة طحينية، طحينة، مربى، ملبن، سمسمية`,
  ),
  makeSection(
    "rs-snack",
    "مقرمشات ومشروبات",
    "قطعة",
    list`شيبسي، بسكويت، شوكولاتة، مياه معدنية، عصير، مشروب غازي`,
  ),
];

const longLists: Record<string, (() => string[])[]> = {
  "rs-leg": [roasterLegumeItems],
  "rs-nut": [roasterNutItems, roasterPeanutItems],
  "rs-roast": [roasterSeedItems],
  "rs-spice": [roasterSpiceItems],
  "rs-mix": [roasterSpiceMixItems],
  "rs-herb": [roasterHerbItems],
  "rs-cof": [roasterCoffeeItems],
  "rs-tea": [roasterTeaItems],
  "rs-dry": [roasterDriedFruitItems],
  "rs-groc": [roasterGroceryItems],
  "rs-sweet": [roasterSweetItems],
  "rs-snack": [roasterSnackItems],
};

export const roasterTemplate = (): BusinessTemplate => {
  const [pulses, nuts, ...others] = ownSections().map(withLongLists);
  return {
    k: "rst",
    n: "محمصات وعطارة وبقالة",
    secs: [
      pulses!,
      nuts!,
      makeSection("rs-peanut", "الفول السوداني", "كيلو", roasterPeanutItems()),
      makeSection("rs-nuts2", "مكسرات", "كيلو", roasterNutItems()),
      ...others,
    ],
  };
};

const withLongLists = (section: ItemSection): ItemSection => ({
  ...section,
  items: uniqueNames([
    ...section.items,
    ...(longLists[section.id] ?? []).flatMap((names) => names()),
  ]),
});
