/** Where prices come from, as the screens name it. */
export const priceSources = {
  rates: { name: "ExchangeRate-API", site: "www.exchangerate-api.com" },
  metals: { name: "Gold API", site: "gold-api.com" },
  coins: { name: "CoinGecko", site: "www.coingecko.com" },
};

/** The record that a service answers; null when it can't be reached in time or answers anything else. */
export async function fetchPrices(
  address: string,
  timeoutMs: number,
): Promise<Record<string, unknown> | null> {
  try {
    const response = await fetch(address, {
      cache: "no-store",
      signal: AbortSignal.timeout(timeoutMs),
    });
    const reply: unknown = await response.json();
    return typeof reply === "object" ? (reply as Record<string, unknown> | null) : null;
  } catch {
    return null; // no network, too late, or no JSON: for the user it is all one
  }
}
