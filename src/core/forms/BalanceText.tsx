import type { Party } from "../records/party.ts";
import { partyBalance } from "../values/balances.ts";
import { moneyText } from "../values/currencies.ts";

/** A party's balance in a line of small text: 1,250 ج عليه. */
export function BalanceText({ party }: { party: Party }) {
  const balance = partyBalance(party);
  return (
    <>
      <bdi>{moneyText(balance, party.cur)}</bdi>
      {balance !== 0 && (
        <>
          {" "}
          <span>{balance > 0 ? "عليه" : "له"}</span>
        </>
      )}
    </>
  );
}
