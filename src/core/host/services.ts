/**
 * Every address that the page asks by itself. The built page lets no other one be reached (`scripts/contentPolicy.ts`):
 * a new service is a new row. The release feed is an address of the build (`VITE_RELEASE_FEED`) and joins them there.
 */
export const services = {
  gemini: "https://generativelanguage.googleapis.com",
  usdRates: "https://open.er-api.com",
  metals: "https://api.gold-api.com",
  coins: "https://api.coingecko.com",
} as const;
