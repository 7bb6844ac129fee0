import { applyPosting } from "../books/postings/applyPosting.ts";
import { type Moment, type Posting } from "../books/postings/posting.ts";
import { changeStore, type StoreChange } from "../books/postings/storePosting.ts";
import type { Books, StoreName } from "../books/storeList.ts";
import type { AuditKind } from "../core/access/auditLog.ts";
import { endStandingMessage, good, refused, showMessage } from "../core/messages.ts";
import type { Along, Change } from "../core/records/change.ts";

// Each section row binds its own events with these. They answer whether the event is in the books: if not, the user has
// been told why, and the form keeps its text.

type Post<Event> = (books: Books, event: Event, moment: Moment) => Posting;

/** With the reason that the user gave for a deletion. */
type AlongEvent = Along & { why?: string };

/** Posts an event and tells the good news. For rows that go on with the reply, or whose form shows a refusal itself. */
export function runPosting<Event>(
  posting: Post<Event>,
  event: Event,
  { why, done, forMs, isTyping }: AlongEvent = {},
): Posting {
  const answer = applyPosting((books, moment) => posting(books, event, moment), why);
  // One that broke has told of an error too: its refusal says more.
  if (!isTyping) endStandingMessage();
  if (!answer.ok) return answer;
  // What the posting says itself knows more than the form did. What a deletion leaves elsewhere takes longer to read.
  if (answer.message)
    showMessage((answer.isWarning ? refused : good)(answer.message, forMs ?? (why ? 6000 : 3000)));
  else if (done) showMessage(good(done, forMs));
  // The words on an earlier deletion or correction would seem to mean this one.
  else if (why || forMs) showMessage("");
  return answer;
}

/** Posts an event; a refusal is told to the user too. */
export function post<Event>(posting: Post<Event>, event: Event, along?: AlongEvent): boolean {
  const answer = runPosting(posting, event, along);
  if (!answer.ok) showMessage(answer.reason);
  return answer.ok;
}

interface ChangerRules<Name extends StoreName> extends Pick<
  StoreChange<Name>,
  "gone" | "log" | "urgent"
> {
  /** Under which a deletion stands in the deletion log. */
  kind?: AuditKind;
}

/** For screens that change one store alone: runs their change on its newest value. */
export const changerOf =
  <Name extends StoreName>(
    store: Name,
    { kind, ...rules }: ChangerRules<Name> = {},
  ): Change<Books[Name]> =>
  (change, along = {}) => {
    const audit = "what" in along && kind && { kind, what: along.what, why: along.why };
    return post(changeStore<Name>, { store, change, ...rules, audit: audit || undefined }, along);
  };

/**
 * For screens that change a part of such a value, or the value in another form: reads it and puts it back when it
 * changed. What goes along with the change reaches the shell in any case.
 */
export const changerWithin =
  <Whole, Part>(
    change: Change<Whole>,
    read: (whole: Whole) => Part,
    put: (whole: Whole, part: Part) => Whole,
  ): Change<Part> =>
  (edit, along) =>
    change((whole) => {
      const part = read(whole);
      const next = edit(part);
      return next === part ? whole : put(whole, next);
    }, along);
