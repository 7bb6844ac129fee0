/** Rows of the rates: code and name. The pound is the unit of the others and has none. */
export const marketCurrencies = [
  ["EGP", "جنيه مصري"],
  ["EUR", "يورو"],
  ["GBP", "جنيه إسترليني"],
  ["SAR", "ريال سعودي"],
  ["AED", "درهم إماراتي"],
  ["KWD", "دينار كويتي"],
  ["QAR", "ريال قطري"],
  ["JOD", "دينار أردني"],
  ["TRY", "ليرة تركية"],
  ["CNY", "يوان صيني"],
] as const;

export const marketMetals = [
  ["XAU", "الدهب"],
  ["XAG", "الفضة"],
  ["XPT", "البلاتين"],
  ["XPD", "البلاديوم"],
] as const;

/** Id at the price service, symbol, name. */
export const marketCoins = [
  ["bitcoin", "BTC", "بيتكوين"],
  ["ethereum", "ETH", "إيثريوم"],
  ["tether", "USDT", "تيذر"],
  ["binancecoin", "BNB", "بينانس كوين"],
  ["ripple", "XRP", "ريبل"],
  ["solana", "SOL", "سولانا"],
  ["usd-coin", "USDC", "يو إس دي كوين"],
  ["dogecoin", "DOGE", "دوج كوين"],
] as const;

/** 2025/3/5 الساعة 2:07 م */
export function formatMarketTime(time: number): string {
  const date = new Date(time);
  const day = `${date.getFullYear()}/${date.getMonth() + 1}/${date.getDate()}`;
  const hour = date.getHours();
  const clock = `${hour % 12 || 12}:${String(date.getMinutes()).padStart(2, "0")}`;
  return `${day} الساعة ${clock} ${hour < 12 ? "ص" : "م"}`;
}
