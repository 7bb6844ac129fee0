import { useCallback, useMemo, useState } from "react";

import { FormBeside } from "../../core/forms/FormBeside.tsx";
import type { Tell } from "../../core/messages.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Change } from "../../core/records/change.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import { useStartOfDay } from "../../core/values/useToday.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { CurrencySums } from "../CurrencySums.tsx";
import { ChequeCards } from "./ChequeCards.tsx";
import { ChequeRow } from "./ChequeRow.tsx";
import { chequeCards, type ChequeGrouping, chequeSums, orderedCheques } from "./cheques.ts";
import { NewCheque } from "./NewCheque.tsx";

export interface ChequesScreenProps {
  /** In the order of entry. */
  cheques: readonly Cheque[];
  parties: readonly Party[];
  boxes: readonly CashBox[];
  onChange: Change<Cheque[]>;
  /** Posts a pending cheque to its account, and to a cash box unless `boxId` is "". */
  onClear: (chequeId: string, boxId: string) => boolean;
  onMsg: Tell;
}

const groupings = [
  { value: "list", label: "قائمة" },
  { value: "due", label: "حسب الاستحقاق" },
  { value: "bank", label: "حسب البنك" },
] as const;
const views = [
  { value: "pending", label: "المعلّقة فقط" },
  { value: "all", label: "الكل" },
] as const;

const noCheques: readonly Cheque[] = [];

/** Cheques that we received and that we gave, until they are paid. */
export function ChequesScreen(props: ChequesScreenProps) {
  const { cheques, parties, boxes, onChange, onClear, onMsg } = props;
  const [grouping, setGrouping] = useState<ChequeGrouping | "list">("list");
  const [card, setCard] = useState("");
  const [view, setView] = useState<(typeof views)[number]["value"]>("pending");
  const [openId, setOpenId] = useState("");
  useBackClose(openId !== "", () => setOpenId(""));

  const day = useStartOfDay();
  const pending = useMemo(() => cheques.filter(({ st }) => st === "p"), [cheques]);
  const cards = useMemo(
    () => (grouping === "list" ? [] : chequeCards(pending, grouping, new Date(day))),
    [pending, grouping, day],
  );
  const chosen = cards.find(({ name }) => name === card);
  const shown = useMemo(
    () => orderedCheques(chosen?.cheques ?? (view === "all" ? cheques : pending), new Date(day)),
    [chosen, view, cheques, pending, day],
  );
  const toggle = useCallback((id: string) => setOpenId((open) => (open === id ? "" : id)), []);
  const row = useCallback(
    (cheque: Cheque) => (
      <ChequeRow
        key={cheque.id}
        cheque={cheque}
        // Only what is open looks at the others: a change draws the rest no second time.
        cheques={cheque.id === openId ? cheques : noCheques}
        parties={parties}
        boxes={boxes}
        day={day}
        isOpen={cheque.id === openId}
        onToggle={toggle}
        onChange={onChange}
        onClear={onClear}
        onMsg={onMsg}
      />
    ),
    [cheques, parties, boxes, day, openId, toggle, onChange, onClear, onMsg],
  );
  const sumOf = (dir: Cheque["dir"]) => {
    const sums = chequeSums(pending.filter((cheque) => cheque.dir === dir));
    return sums.size > 0 ? <CurrencySums sums={sums} sign="+" /> : "0";
  };
  return (
    <FormBeside
      label="شيك جديد"
      form={<NewCheque parties={parties} onChange={onChange} onMsg={onMsg} />}
    >
      <Hero
        low
        label="شيكات واردة معلّقة (لنا)"
        value={sumOf("in")}
        parts={[{ label: "شيكات صادرة معلّقة (علينا)", value: sumOf("out") }]}
      />
      <div className="tx-m-chqp">
        <Segments
          label="محفظة الشيكات"
          value={grouping}
          onChange={(next) => {
            setGrouping(next);
            setCard("");
          }}
          options={groupings}
        />
      </div>
      {grouping !== "list" && (
        <ChequeCards cards={cards} value={chosen ? card : ""} onChange={setCard} />
      )}
      <Group
        label="الشيكات"
        heading
        actions={
          <Segments
            label="عرض"
            value={view}
            onChange={(next) => {
              setView(next);
              setCard("");
            }}
            options={views}
          />
        }
      >
        {shown.length > 0 ? (
          <div className="tx-cheques">
            <LongList items={shown} render={row} waits />
          </div>
        ) : (
          <Empty
            title={cheques.length > 0 ? "مفيش شيكات معلّقة." : "لا توجد شيكات. سجّل أول شيك من الأسفل."}
          />
        )}
      </Group>
    </FormBeside>
  );
}
