import { useCallback, useMemo, useState } from "react";

import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { WeighTicket } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Tag } from "../../kit/Tag.tsx";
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

const views = [
  { value: "list", label: "سجل الوزنات" },
  { value: "new", label: "وزنة جديدة" },
] as const;

/** Lorries are weighed when they come and when they leave; the difference goes into stock and account. */
export function WeighbridgeScreen(props: WeighbridgeScreenProps) {
  const { tickets, parties, items, onNew, onSecond, onFix, onCancel } = props;
  const [view, setView] = useState<(typeof views)[number]["value"]>("list");
  const [shownId, setShownId] = useState("");
  /** The ticket that is being corrected or cancelled. */
  const [changedId, setChangedId] = useState("");
  const shown = findRecord(tickets, shownId);
  /** On a phone; the list begins with the lorry just weighed. */
  const show = (next: typeof view) => {
    if (next === view) return;
    setView(next);
    scrollTo(0, 0);
  };
  useBackClose(view === "new", () => show("list"));
  useBackClose(shown !== undefined, () => setShownId(""));

  const { open, done } = useMemo(() => {
    const newestFirst = [...tickets].reverse();
    return {
      open: newestFirst.filter(({ st }) => st === "open"),
      done: newestFirst.filter(({ st }) => st === "done"),
    };
  }, [tickets]);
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
  const add = (weighing: NewWeighing) => {
    const isStored = onNew(weighing);
    if (isStored) show("list");
    return isStored;
  };
  return (
    <>
      {shown && <WeighTicketView ticket={shown} onClose={() => setShownId("")} />}
      {/* What was typed for the lorries outside stays. */}
      <div className="tx-flow tx-weighbridge" hidden={shown !== undefined}>
        <div className="tx-to-form">
          <Segments label="اختر" value={view} onChange={show} options={views} />
        </div>
        <div className={view === "new" ? "tx-cols tx-turns is-form" : "tx-cols tx-turns"}>
          <div className="tx-stack">
            {open.length > 0 && (
              <Group
                label="وزنات مستنية الوزنة التانية"
                heading
                actions={<Tag tone="wait">{`${open.length} مفتوحة`}</Tag>}
              >
                <ul className="tx-lorries">
                  {open.map((ticket) => (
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
          </div>
          <aside className="tx-stack is-stuck">
            <Group label="وزنة جديدة (الوزنة الأولى)" heading>
              <NewWeighingForm tickets={tickets} parties={parties} items={items} onNew={add} />
            </Group>
          </aside>
        </div>
      </div>
    </>
  );
}
