import { currencyName } from "../core/values/currencies.ts";
import { Callout } from "../kit/Callout.tsx";
import type { Account } from "./knownRows.ts";

/** Sums are never converted: a paper in another currency than its account has to be looked at. */
export function CurrencyWarning({ read, party }: { read: string; party: Account | undefined }) {
  if (!party || !read || party.cur === read) return null;
  return (
    <Callout title="تنبيه العملة">
      {"الورقة بعملة "}
      <span>{currencyName(read)}</span>
      {" وحساب "}
      <bdi data-nolang="1">{party.name}</bdi>
      {" بعملة "}
      <span>{currencyName(party.cur)}</span>
      {". المبالغ هتتسجل زي ما هي بدون تحويل."}
    </Callout>
  );
}
