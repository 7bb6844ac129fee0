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

/** The trades in the order in which they are offered. */
export const businessTemplates: readonly BusinessTemplate[] = [
  produce,
  furniture,
  construction,
  office,
  networkMarketing,
  pharmacy,
  hospital,
  laboratory,
  applianceShowroom,
  carShowroom,
  clothesShowroom,
  generalTrade,
  roasterTemplate(),
  generalShop,
];
