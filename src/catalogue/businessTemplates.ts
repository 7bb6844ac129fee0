import type { BusinessTemplate } from "../core/records/catalogue.ts";
import { roasterTemplate } from "./roaster/roasterTemplate.ts";
import { construction } from "./trades/construction.ts";
import { furniture } from "./trades/furniture.ts";
import { hospital, laboratory, pharmacy } from "./trades/medical.ts";
import { networkMarketing } from "./trades/networkMarketing.ts";
import { office } from "./trades/office.ts";
import { produce } from "./trades/produce.ts";
import { generalShop, generalTrade } from "./trades/shops.ts";
import { applianceShowroom, carShowroom, clothesShowroom } from "./trades/showrooms.ts";

let templates: readonly BusinessTemplate[] | undefined;

/** The trades in the order in which they are offered. Worked out when first read. */
export const businessTemplates = () =>
  (templates ??= [
    produce(),
    furniture(),
    construction(),
    office(),
    networkMarketing(),
    pharmacy(),
    hospital(),
    laboratory(),
    applianceShowroom(),
    carShowroom(),
    clothesShowroom(),
    generalTrade(),
    roasterTemplate(),
    generalShop(),
  ]);
