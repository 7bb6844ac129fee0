/*
 * Shows one search box whose text is both looked up in the books and offered as a question about
 * them. The first focus or typed letter starts the preparation of the books, and results are
 * worked out only after it has finished. The text itself belongs to the parent and comes back as a
 * prop. A chosen hit leaves through the callbacks for a party or a section.
 */
import { type ReactNode, useDeferredValue, useEffect, useMemo, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SmartQuestions, type SmartQuestionsProps } from "../questions/SmartQuestions.tsx";
import type { FindHit } from "./findHit.ts";
import { findInBooks, type FoundBooks, type FoundGroup, prepareFind } from "./findInBooks.ts";
import { HitRows } from "./HitRows.tsx";

export interface FindScreenProps
  extends FoundBooks, Omit<SmartQuestionsProps, "q" | "setQ" | "onAct" | "onOpen" | "beside"> {
  text: string;
  onText: (text: string) => void;
  onParty: (partyId: string) => void;
  /** `isList` asks for the list of the documents instead of a new one. */
  onGo: (section: SectionId, isList?: boolean) => void;
  /** The search is the whole screen: its box takes the focus. Else it leaves the room to what stands below. */
  auto?: boolean;
}

/** One text looked for in all books, or a question about them. */
export function FindScreen(props: FindScreenProps) {
  // What is left in asked, the books included, goes on to the smart questions unchanged.
  const { text, onText, onParty, onGo, auto = false, ...asked } = props;
  const { parties, docs, cash, wgh, asg, inv, canOpen } = props;
  // The same object is kept until one of the books changes. A new one at each render would restart
  // the preparation and search again every time.
  const books = useMemo(
    () => ({ parties, docs, cash, wgh, asg, inv }),
    [parties, docs, cash, wgh, asg, inv],
  );
  // A box that takes the focus or already holds text needs the books at once. This never turns
  // back to false.
  const [isWanted, setIsWanted] = useState(auto || text !== "");
  const isReady = usePreparedBooks(isWanted, books);
  // Set by the smart questions; while it is true, the line about no results stays away.
  const [isAnswered, setIsAnswered] = useState(false);
  // The letter stands in its field before the books are searched.
  const query = useDeferredValue(text);
  const groups = useMemo(
    () => (isReady ? findInBooks(query, books, canOpen) : []),
    [isReady, query, books, canOpen],
  );
  // A hit in the documents opens their list, because without the second argument that section
  // would start a new document.
  const open = ({ target }: FindHit) => {
    if ("party" in target) onParty(target.party);
    else onGo(target.section, target.section === "docs");
  };
  const isAsked = query.trim() !== "";
  return (
    <div className="tx-question tx-hitlist">
      <SearchBox
        label="بحث"
        type="search"
        placeholder="ابحث: اسم عميل، رقم فاتورة، بيع، شراء، توريد، دفعة، مبلغ"
        value={text}
        onChange={(typed) => {
          setIsWanted(true);
          onText(typed);
        }}
        onFocus={() => setIsWanted(true)}
        hasVoice
        autoFocus={auto}
      />
      {(auto || text !== "") && (
        <SmartQuestions
          {...asked}
          q={text}
          setQ={onText}
          onAct={setIsAnswered}
          onOpen={open}
          beside={canOpen("ai") && <AssistantButton onClick={() => onGo("ai")} />}
        />
      )}
      {isAsked && !isReady && <output>جاري التحميل…</output>}
      {groups.map((group) => (
        <FoundHits key={group.title} {...group} query={query} onOpen={open} />
      ))}
      {isAsked && isReady && groups.length === 0 && !isAnswered && (
        <p>
          مفيش نتائج لـ <bdi data-nolang="1">{`"${query}"`}</bdi>.
        </p>
      )}
    </div>
  );
}

/** Reads the books once somebody wants to search them: who never does pays nothing for it. */
function usePreparedBooks(isWanted: boolean, books: FoundBooks): boolean {
  const [isReady, setIsReady] = useState(false);
  // What prepareFind returns is React's cleanup, so books that change before it is ready end that
  // run and start another. Once ready, it isn't run again.
  useEffect(
    () => (isWanted && !isReady ? prepareFind(books, () => setIsReady(true)) : undefined),
    [isWanted, isReady, books],
  );
  return isReady;
}

const AssistantButton = ({ onClick }: { onClick: () => void }): ReactNode => (
  <PlainButton variant="ghost" aria-label="المساعد الذكي" title="المساعد الذكي" onClick={onClick}>
    <Glyph n="ai" />
    الذكاء
  </PlainButton>
);

interface FoundHitsProps extends FoundGroup {
  query: string;
  onOpen: (hit: FindHit) => void;
}

function FoundHits({ title, count, hits, query, onOpen }: FoundHitsProps) {
  // The count covers all matches, while the hits may be fewer: 12 found and 5 shown leaves 7 to
  // mention.
  const hidden = count - hits.length;
  return (
    <Group label="" aria-label={title}>
      <h2>
        {title} <small className="tx-soft">{formatCount(count)}</small>
      </h2>
      <HitRows hits={hits} query={query} onOpen={onOpen} />
      {hidden > 0 && (
        <p className="tx-soft">{`وفيه ${formatCount(hidden)} نتيجة كمان. اكتب كلمة أدق.`}</p>
      )}
    </Group>
  );
}
