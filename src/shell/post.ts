import { slotNames } from "../books/partySlots.ts";
import { applyPosting } from "../books/postings/applyPosting.ts";
import { type Moment, type Posting } from "../books/postings/posting.ts";
import { changeStore, type StoreChange } from "../books/postings/storePosting.ts";
import type { Books, StoreName } from "../books/storeList.ts";
import type { AuditKind } from "../core/access/auditLog.ts";
import { showMessage, showPassing } from "../core/messages.ts";
import type { Change } from "../core/records/change.ts";

// Each section row binds its own events with these. What they answer is "" when the event is in the books, else the
// sentence why it is not: the form then keeps its text.

type Post<Event> = (books: Books, event: Event, moment: Moment) => Posting;

/** Posts an event and tells what it answers. For rows that go on with the reply, or whose screen shows a refusal itself. */
export function runPosting<Event>(posting: Post<Event>, event: Event, reason?: string): Posting {
  const answer = applyPosting((books, moment) => posting(books, event, moment), reason);
  if (answer.ok) {
    // A message that stands from before would speak of another event.
    if (slotNames.some((name) => answer.changes[name])) showMessage("");
    if (answer.message) showPassing(answer.message);
  }
  return answer;
}

export const answerOf = (posting: Posting) => (posting.ok ? "" : posting.reason);

/** Posts an event; a refusal is told to the user too. A deletion brings the reason that he gave. */
export function post<Event>(posting: Post<Event>, event: Event, reason?: string): string {
  const answer = answerOf(runPosting(posting, event, reason));
  if (answer) showMessage(answer, "refused");
  return answer;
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
  (change, deletion) => {
    const audit = deletion && kind && { kind, ...deletion };
    return post(changeStore<Name>, { store, change, ...rules, audit });
  };
