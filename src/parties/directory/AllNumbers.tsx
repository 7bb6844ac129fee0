import { useCallback, useMemo, useState } from "react";

import { underWay } from "../../core/messages.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { Party } from "../../core/records/party.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useRowCount } from "../../kit/useRowCount.ts";
import type { DirectoryCallbacks } from "./directoryCallbacks.ts";
import { shareDirectoryExcel, shareDirectoryPdf } from "./directoryPapers.ts";
import { PartyCard } from "./PartyCard.tsx";
import { byLetter, type ListFilter, partyFilters } from "./partyDirectory.ts";
import { PhoneFillPanel } from "./PhoneFillPanel.tsx";

interface AllNumbersProps extends DirectoryCallbacks {
  parties: readonly Party[];
  /** What the search finds of them, by name. */
  found: readonly Party[];
}

const firstCards = 60;
const everyCard = 100_000;

/** Every customer and supplier as in a phone book. */
export function AllNumbers(props: AllNumbersProps) {
  const { parties, found, update, updateAll, onMsg, onOpen } = props;
  const [filter, setFilter] = useState<ListFilter>("all");
  const [shown, setShown] = useRowCount(firstCards);
  const [editingId, setEditingId] = useState("");
  useBackClose(editingId !== "", () => setEditingId(""));
  const unnumbered = useMemo(() => parties.filter(partyFilters.np).length, [parties]);
  const listed = useMemo(() => found.filter(partyFilters[filter]), [found, filter]);
  const letters = useMemo(
    () => [...new Set(byLetter(listed).map(({ letter }) => letter))],
    [listed],
  );
  const groups = useMemo(() => byLetter(listed.slice(0, shown)), [listed, shown]);
  const card = useCallback(
    (party: Party) => (
      <PartyCard
        key={party.id}
        party={party}
        isEditing={party.id === editingId}
        onEdit={setEditingId}
        update={update}
        onMsg={onMsg}
        onOpen={onOpen}
      />
    ),
    [editingId, update, onMsg, onOpen],
  );

  const showLetter = (letter: string) => {
    setShown(everyCard);
    setTimeout(
      () =>
        document
          .getElementById(`dl-${letter}`)
          ?.scrollIntoView({ behavior: "smooth", block: "start" }),
      150,
    );
  };
  const sharePdf = async () => {
    onMsg(underWay("جاري تجهيز الملف…"));
    onMsg(await shareDirectoryPdf(listed, filter));
  };
  const shareExcel = async () => {
    const answer = await shareDirectoryExcel(listed, filter);
    if (answer.text) onMsg(answer);
  };
  return (
    <>
      <Chips
        label="التصفية"
        value={filter}
        onChange={(next) => {
          setFilter(next);
          setShown(firstCards);
        }}
        options={[
          { value: "all", label: `الكل (${parties.length})` },
          { value: "c", label: "عملاء" },
          { value: "s", label: "موردين" },
          { value: "np", label: `بدون رقم (${unnumbered})` },
        ]}
      />
      <div className="tx-actions">
        <PlainButton variant="secondary" compact onClick={() => void sharePdf()}>
          مشاركة القايمة PDF
        </PlainButton>
        <PlainButton variant="secondary" compact onClick={() => void shareExcel()}>
          مشاركة القايمة إكسل
        </PlainButton>
      </div>
      {letters.length > 4 && (
        <nav className="tx-letters" aria-label="فهرس الحروف">
          {letters.map((letter) => (
            <button key={letter} type="button" data-nolang="1" onClick={() => showLetter(letter)}>
              {letter}
            </button>
          ))}
        </nav>
      )}
      <Group label="" className="tx-contacts">
        {listed.length === 0 && <p>مفيش حسابات بالتصفية دي.</p>}
        {groups.map(({ letter, parties: named }) => (
          <section key={named[0]?.id}>
            <h3 id={`dl-${letter}`} data-nolang="1">
              {letter}
            </h3>
            <LongList waits items={named} render={card} />
          </section>
        ))}
      </Group>
      {listed.length > shown && (
        <PlainButton variant="secondary" wide onClick={() => setShown(shown + 100)}>
          {`اعرض أكتر (${listed.length - shown})`}
        </PlainButton>
      )}
      <small className="tx-soft">
        الأرقام هنا هي نفسها اللي في حساب كل عميل أو مورد. لو عدلت رقم هنا بيتغير في الحساب والعكس.
      </small>
      <PhoneFillPanel parties={parties} updateAll={updateAll} />
    </>
  );
}
