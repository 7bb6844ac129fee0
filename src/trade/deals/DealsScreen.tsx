import { useMemo, useState } from "react";

import { FormBeside } from "../../core/forms/FormBeside.tsx";
import type { Change } from "../../core/records/change.ts";
import type { RateRecord } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import {
  baseCurrency,
  currencyName,
  currencyNames,
  currencySymbol,
} from "../../core/values/currencies.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Signed } from "../Signed.tsx";
import { DealDetails, type DealPostings } from "./DealDetails.tsx";
import { profitOfDeals } from "./dealSums.ts";
import { NewDealForm } from "./NewDealForm.tsx";

export interface DealsScreenProps extends DealPostings {
  deals: readonly Deal[];
  ships: readonly Shipment[];
  customers: readonly Party[];
  suppliers: readonly Party[];
  /** The rate in force. */
  rate: RateRecord | null;
  onChange: Change<Deal[]>;
}

/** Every deal with what it leaves; an open one takes the screen. */
export function DealsScreen(props: DealsScreenProps) {
  const { deals, ships, customers, suppliers, rate, onChange, ...postings } = props;
  const [openId, setOpenId] = useState("");
  const open = deals.find(({ id }) => id === openId);
  const close = () => setOpenId("");
  const profits = useMemo(() => profitOfDeals(deals, ships, rate), [deals, ships, rate]);
  const names = useMemo(() => {
    const parties = [...customers, ...suppliers].map(({ id, name }): [string, string] => [
      id,
      name,
    ]);
    return new Map([...parties, ...ships.map(({ id, no }): [string, string] => [id, no])]);
  }, [customers, suppliers, ships]);

  const profit = open && profits.byId.get(open.id);
  return (
    <FormBeside
      label="صفقة جديدة"
      form={
        <NewDealForm
          count={deals.length}
          {...{ ships, customers, suppliers, onChange }}
          onCreated={setOpenId}
        />
      }
      onCloseRecord={close}
      record={
        profit && (
          <DealDetails
            key={open.id}
            deal={open}
            profit={profit}
            names={names}
            {...{ ships, customers, suppliers, onChange, ...postings }}
            onClose={close}
          />
        )
      }
    >
      {deals.length > 0 && (
        <Hero
          low
          label={`صافي ربح كل الصفقات بال${currencyName(baseCurrency)}`}
          value={<Signed amount={profits.total} />}
          unit={currencySymbol(baseCurrency)}
        >
          {profits.miss && (
            <p>
              فيه صفقات أو تكاليف بعملة ما ليهاش سعر صرف مسجل. سجّل الأسعار من تبويب أسعار الصرف عشان
              الأرقام تكتمل.
            </p>
          )}
        </Hero>
      )}
      <Group label="الصفقات" heading>
        {deals.length === 0 && (
          <Callout tone="note" title="سجّل أول صفقة من الأسفل، وبعدها ضيف بنود الأصناف والتكاليف." />
        )}
        <Rows>
          {deals.map((deal, index) => (
            <Row
              key={deal.id}
              title={
                <>
                  <bdi>{deal.no || index + 1}</bdi>
                  {" · "}
                  <span data-nolang="1">{deal.t}</span>
                </>
              }
              small={<Facts deal={deal} names={names} />}
              end={
                <Sum
                  value={<Signed amount={profits.byId.get(deal.id)?.net ?? 0} />}
                  unit={currencySymbol(deal.cur)}
                />
              }
              onClick={() => setOpenId(deal.id)}
            />
          ))}
        </Rows>
      </Group>
    </FormBeside>
  );
}

function Facts({ deal, names }: { deal: Deal; names: ReadonlyMap<string, string> }) {
  const facts = [deal.d, names.get(deal.cust), names.get(deal.ship)].filter(Boolean);
  return facts.length > 0 ? (
    <span data-nolang="1">{facts.join(" - ")}</span>
  ) : (
    (currencyNames[deal.cur] ?? deal.cur)
  );
}
