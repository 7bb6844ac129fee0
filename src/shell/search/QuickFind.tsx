/*
 * Draws the header's search box and turns typed or spoken text into grouped hits that a click or
 * Enter opens. Typing, clearing and the voice button share one function, which sets the text,
 * drops the last note and opens the panel. The list is drawn from a deferred copy of the text,
 * whereas Enter searches afresh with the current text and the books of that moment. Opening a hit
 * empties the field and closes the panel before it navigates.
 */
import {
  type KeyboardEvent,
  use,
  useDeferredValue,
  useEffect,
  useMemo,
  useRef,
  useState,
} from "react";

import { stores } from "../../books/books.ts";
import { partiesOf } from "../../books/partySlots.ts";
import { useSettings } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { useLive } from "../../core/live.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { warehouseList } from "../../core/values/stock.ts";
import { MicButton } from "../../core/voice/MicButton.tsx";
import { VoiceKey } from "../../core/voice/VoiceKey.ts";
import { classes } from "../../kit/classes.ts";
import type { FindHit, HitGroup } from "../../team/find/findHit.ts";
import { PieceLine } from "../../team/find/PieceLine.tsx";
import { goToSection } from "../navigation/navigation.ts";
import type { Sections } from "../navigation/useSections.ts";
import { openHit } from "./openHit.ts";
import { findQuickly } from "./searches.ts";

/** The header's search: an icon on a phone until it is open, a field on a wide screen. */
export function QuickFind({ sections }: { sections: Sections }) {
  const [text, setText] = useState("");
  /** What the voice button has to say. */
  const [note, setNote] = useState("");
  // Kept apart from the text: Escape or a press outside hides the hits but leaves the words
  // standing, and the next focus brings the hits back without retyping.
  const [isOpen, setIsOpen] = useState(false);
  const gem = use(VoiceKey);
  // Holds the field, its buttons and the hits, so a press on any of them counts as inside.
  const box = useRef<HTMLDivElement>(null);
  const input = useRef<HTMLInputElement>(null);
  // The letter stands in its field before the names are searched.
  const query = useDeferredValue(text.trim());

  const search = (wanted: string) => {
    setText(wanted);
    setNote("");
    setIsOpen(true);
  };
  // The blur matters: the panel opens again on a focus event, and a field that had kept the focus
  // would not fire one when it is tapped again.
  const close = () => {
    setIsOpen(false);
    setNote("");
    input.current?.blur();
  };
  // The text is emptied here and not in close, because the other ways of closing keep it.
  const open = ({ target }: FindHit) => {
    setText("");
    close();
    openHit(target);
  };
  // Judged by the text of this moment, not by the deferred query: a cleared field hides its hits
  // at once, even while the query still holds the old word.
  const showsHits = isOpen && text.trim() !== "";
  // Tied to the hits rather than to isOpen, so an empty field that merely has the focus does not
  // count as something to close.
  useBackClose(showsHits, close);

  // Not the focus decides: a pressed button has none in some browsers, and the hits would go from under the finger.
  useEffect(() => {
    // The listeners exist only while the panel is open. The close they hold comes from the render
    // that opened it, which does no harm, since it uses only state setters and a ref and these
    // stay the same.
    if (!isOpen) return;
    // Leaves the focus alone, unlike close: the press or the Tab key that led here decides where
    // it goes.
    const closeOutside = ({ target }: Event) => {
      if (box.current?.contains(target as Node)) return;
      setIsOpen(false);
      setNote("");
    };
    const closeByKey = ({ key }: globalThis.KeyboardEvent) => {
      if (key === "Escape") close();
    };
    // The first catches presses, the second a focus that moves out by keyboard.
    document.addEventListener("pointerdown", closeOutside);
    document.addEventListener("focusin", closeOutside);
    document.addEventListener("keydown", closeByKey);
    return () => {
      document.removeEventListener("keydown", closeByKey);
      document.removeEventListener("pointerdown", closeOutside);
      document.removeEventListener("focusin", closeOutside);
    };
  }, [isOpen]);

  const onKeyDown = (event: KeyboardEvent) => {
    // An Enter that only confirms a word in an input method must not open a hit.
    if (event.key !== "Enter" || event.nativeEvent.isComposing) return;
    event.preventDefault();
    // The hits in sight may still be those of a letter ago.
    const first = findQuickly(text.trim(), booksNow(), sections)[0]?.hits[0];
    // Without a hit nothing happens: text and panel stay as they are.
    if (first) open(first);
  };
  return (
    <div ref={box} className={classes("tx-find tx-qf", isOpen && "is-open")}>
      <Glyph n="fnd" s={22} />
      <input
        ref={input}
        type="search"
        aria-label="بحث سريع"
        placeholder="بحث سريع: عميل، صنف، قسم، مخزن (حتى لو ناسي الاسم)"
        autoComplete="off"
        enterKeyHint="go"
        value={text}
        onFocus={() => setIsOpen(true)}
        onChange={(event) => search(event.target.value)}
        onKeyDown={onKeyDown}
      />
      <span className="tx-find-end">
        {text && (
          <button
            type="button"
            className="tx-iconbtn"
            aria-label="مسح"
            title="مسح"
            onClick={() => {
              // Passing the empty text keeps the panel open, and the focus goes back from the
              // button to the field so that typing can go on.
              search("");
              input.current?.focus();
            }}
          >
            <Glyph n="x" s={22} />
          </button>
        )}
        <MicButton
          gem={gem}
          text={text}
          isOpen={isOpen}
          onText={search}
          onMsg={(told) => {
            // A note is drawn even while isOpen is false, so a note with text opens the panel too:
            // the listeners that take it away exist only then. An empty message just clears the
            // note.
            const text = typeof told === "string" ? told : told.text;
            setNote(text);
            if (text) setIsOpen(true);
          }}
        />
        {sections.canOpen("ai") && (
          <button
            type="button"
            className="tx-iconbtn is-ai"
            aria-label="المساعد الذكي"
            title="المساعد الذكي"
            onClick={() => {
              // Unlike opening a hit, this leaves the text in the field.
              close();
              goToSection("ai");
            }}
          >
            <Glyph n="ai" s={22} />
            <span>الذكاء</span>
          </button>
        )}
      </span>
      {((showsHits && query) || note) && (
        <div className="tx-hits">
          {note && <output>{note}</output>}
          {showsHits && query && <Hits query={query} sections={sections} onOpen={open} />}
        </div>
      )}
    </div>
  );
}

/**
 * Reads the stores once, without subscribing, for the Enter key. It gathers the same three lists
 * as Hits does, so both search the same records.
 */
const booksNow = () => ({
  parties: partiesOf(stores.slot1.get(), stores.slot2.get(), stores.slot3.get()).all,
  items: stores.items.get(),
  warehouses: warehouseList(stores.settings.get()),
});

interface HitsProps {
  /**
   * Trimmed and never empty, since Hits is drawn only when there is a query.
   */
  query: string;
  sections: Sections;
  onOpen: (hit: FindHit) => void;
}

/** Follows the books only while something is searched. */
function Hits({ query, sections, onOpen }: HitsProps) {
  const { all: parties } = useParties();
  const items = useLive(stores.items);
  const settings = useSettings();
  // The warehouse list is built inside, so that the settings are compared and not a list made anew
  // on each render.
  const groups = useMemo(
    () => findQuickly(query, { parties, items, warehouses: warehouseList(settings) }, sections),
    [query, parties, items, settings, sections],
  );
  return (
    <>
      {groups.map((group, i) => (
        <Group key={group.title} {...group} isFirst={i === 0} query={query} onOpen={onOpen} />
      ))}
      {groups.length === 0 && (
        <output>
          مفيش نتيجة لـ <b data-nolang="1">{`"${query}"`}</b>. جرّب جزء من الاسم.
        </output>
      )}
    </>
  );
}

interface GroupProps extends HitGroup {
  /** Its first hit is the one that Enter opens. */
  isFirst: boolean;
  /**
   * Goes to the title line of a hit only; the small line is drawn without it.
   */
  query: string;
  onOpen: (hit: FindHit) => void;
}

/**
 * The first row of the first group alone gets the mark and the Enter hint. This matches what the
 * key opens, because findQuickly drops empty groups and so the first group has a hit.
 */
const Group = ({ title, hits, isFirst, query, onOpen }: GroupProps) => (
  <>
    <h3>{title}</h3>
    {hits.map((hit, i) => (
      <button
        key={hit.key}
        type="button"
        className={classes(
          hit.icon?.tone && `is-${hit.icon.tone}`,
          isFirst && i === 0 && "is-first",
        )}
        onClick={() => onOpen(hit)}
      >
        {hit.icon && <NavIcon n={hit.icon.n} />}
        <span>
          <b>
            <PieceLine pieces={hit.title} query={query} />
          </b>
          <small>
            <PieceLine pieces={hit.small} />
          </small>
        </span>
        {isFirst && i === 0 && <kbd>Enter</kbd>}
      </button>
    ))}
  </>
);
