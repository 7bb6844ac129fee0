import type { ReactNode } from "react";

import type { WeighTicket } from "../../core/records/money.ts";
import { plateParts } from "./weighTexts.ts";

interface LorryHeadProps {
  ticket: WeighTicket;
  /** Day and time, where they matter. */
  when?: string;
  /** At the end of the line: a state or a button. */
  end: ReactNode;
}

/** Which lorry it is: its plate first, as one sees it from the window. */
export const LorryHead = ({ ticket, when, end }: LorryHeadProps) => (
  <div className="tx-lorry-top">
    <b className="tx-plate" data-nolang="1">
      {plateParts(ticket.veh).map((part, i) => (
        <span key={i}>
          <bdi>{part}</bdi>
        </span>
      ))}
    </b>
    <small>
      <bdi data-nolang="1">{ticket.no}</bdi>
      {when && (
        <>
          {" · "}
          <bdi className="tx-n">{when}</bdi>
        </>
      )}
    </small>
    {end}
    <span data-nolang="1">
      <b>{ticket.pn}</b> <small>{ticket.item}</small>
    </span>
  </div>
);
