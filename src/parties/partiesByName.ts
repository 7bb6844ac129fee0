import type { Party } from "../core/records/party.ts";
import { keptOrder } from "../core/values/keptOrder.ts";

/** One order for all screens: sorting 20,000 names takes longer than opening one of them. */
export const partiesByName = keptOrder<Party>(({ name }) => name);
