import { useCallback, useMemo, useState } from "react";

import { FormBeside } from "../../core/forms/FormBeside.tsx";
import type { WeighTicket } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { useFirstRows } from "../../kit/useFirstRows.ts";
import { DoneTicket } from "./DoneTicket.tsx";
import { type NewWeighing, NewWeighingForm } from "./NewWeighingForm.tsx";
import { OpenTicket } from "./OpenTicket.tsx";
import { WeighTicketView } from "./WeighTicketView.tsx";

export interface WeighbridgeScreenProps {
  /** Oldest first. */
  tickets: readonly WeighTicket[];
  parties: readonly Party[];
  items: readonly StockItem[];
  onNew: (weighing: NewWeighing) => boolean;
  onSecond: (ticketId: string, weight: number) => boolean;
  onFix: (ticketId: string, first: number, second: number) => boolean;
  onCancel: (ticketId: string) => boolean;
}

/** Lorries are weighed when they come and when they leave; the difference goes into stock and account. */
export function WeighbridgeScreen(props: WeighbridgeScreenProps) {
  const { tickets, parties, items, onNew, onSecond, onFix, onCancel } = props;
  const [shownId, setShownId] = useState("");
  /** The ticket that is being corrected or cancelled. */
  const [changedId, setChangedId] = useState("");
  const shown = findRecord(tickets, shownId);
  const closeTicket = () => setShownId("");
  const { open, done } = useMemo(() => {
    const newestFirst = [...tickets].reverse();
    return {
      open: newestFirst.filter(({ st }) => st === "open"),
      done: newestFirst.filter(({ st }) => st === "done"),
    };
  }, [tickets]);
  const openCards = useFirstRows(open, true, 4);
  const doneTicket = useCallback(
    (ticket: WeighTicket) => (
      <DoneTicket
        key={ticket.id}
        ticket={ticket}
        isChanged={ticket.id === changedId}
        onChange={setChangedId}
        onShow={setShownId}
        onFix={onFix}
        onCancel={onCancel}
      />
    ),
    [changedId, onFix, onCancel],
  );
  return (
    <FormBeside
      label="وزنة جديدة (الوزنة الأولى)"
      button="وزنة جديدة"
      form={(close) => (
        <NewWeighingForm
          tickets={tickets}
          parties={parties}
          items={items}
          onNew={(weighing) => {
            const isStored = onNew(weighing);
            // On a phone the list begins with the lorry just weighed.
            if (isStored) close();
            return isStored;
          }}
        />
      )}
      record={shown && <WeighTicketView ticket={shown} onClose={closeTicket} />}
      onCloseRecord={closeTicket}
    >
      {open.length > 0 && (
        <Group
          label="وزنات مستنية الوزنة التانية"
          heading
          actions={<Tag tone="wait">{`${open.length} مفتوحة`}</Tag>}
        >
          <ul className="tx-lorries">
            {openCards.map((ticket) => (
              <OpenTicket
                key={ticket.id}
                ticket={ticket}
                isCancelled={ticket.id === changedId}
                onChange={setChangedId}
                onSecond={onSecond}
                onCancel={onCancel}
              />
            ))}
          </ul>
        </Group>
      )}
      <Group label="سجل الوزنات" heading>
        {done.length > 0 ? (
          <div className="tx-lorries">
            <LongList items={done} render={doneTicket} waits />
          </div>
        ) : (
          <Empty title="لسه مفيش وزنات مكتملة. اضغط وزنة جديدة." />
        )}
      </Group>
    </FormBeside>
  );
}
