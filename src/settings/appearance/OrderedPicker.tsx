/*
 * Lets the user pick entries of a catalogue and order them, without holding the list itself. `sel`
 * comes from the caller, and moving, removing or adding hands a new list to `onChange`; the change
 * shows once the caller passes it back. Calling `onChange` with no argument asks for the default,
 * which differs from passing an empty list.
 */
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";

interface OrderedPickerProps {
  title: string;
  hint: string;
  /** Everything there is to choose: id and title. */
  cat: readonly (readonly [id: string, title: string])[];
  /** The chosen ids in their order. */
  sel: readonly string[];
  /**
   * Stops adding only. A longer list is still shown whole and can be reordered or shortened.
   */
  max: number;
  /** Nothing means back to the default. */
  onChange: (chosen?: string[]) => void;
}

/** Chooses some of a list and puts them in order. */
export function OrderedPicker({ title, hint, cat, sel, max, onChange }: OrderedPickerProps) {
  // Finds titles by id. A chosen id that the catalogue lacks is shown as the id itself, so it can
  // still be moved or removed.
  const titles = new Map(cat);
  const others = cat.filter(([id]) => !sel.includes(id));
  // `>=` rather than `===`, as a stored list may already exceed the limit: 20 entries with a `max`
  // of 16 count as full.
  const isFull = sel.length >= max;
  return (
    <Group label={title} heading>
      <p>{hint}</p>
      {sel.length === 0 && <p>مفيش حاجة مختارة.</p>}
      <ol className="tx-order">
        {sel.map((id, index) => (
          <li key={id}>
            <span>{index + 1}</span>
            <b>{titles.get(id) ?? id}</b>
            <button
              type="button"
              className="tx-iconbtn"
              aria-label="لفوق"
              disabled={index === 0}
              onClick={() => onChange(movedItem(sel, index, -1))}
            >
              ▲
            </button>
            <button
              type="button"
              className="tx-iconbtn"
              aria-label="لتحت"
              disabled={index === sel.length - 1}
              onClick={() => onChange(movedItem(sel, index, 1))}
            >
              ▼
            </button>
            <button
              type="button"
              className="tx-iconbtn"
              aria-label="شيل"
              onClick={() => onChange(sel.filter((other) => other !== id))}
            >
              ✕
            </button>
          </li>
        ))}
      </ol>
      {isFull && <p>{`وصلت للحد الأقصى (${max}). شيل واحد عشان تضيف غيره.`}</p>}
      {!isFull && others.length > 0 && (
        <>
          <p>اضغط عشان تضيف:</p>
          <div className="tx-quickpay">
            {others.map(([id, name]) => (
              <button
                key={id}
                type="button"
                className="tx-chip"
                onClick={() => onChange([...sel, id])}
              >
                {`+ ${name}`}
              </button>
            ))}
          </div>
        </>
      )}
      <div className="tx-actions">
        <PlainButton variant="ghost" onClick={() => onChange()}>
          رجوع للترتيب الأصلي
        </PlainButton>
      </div>
    </Group>
  );
}

/** The list with one element a place further; the same order at its ends. */
export function movedItem(list: readonly string[], index: number, step: 1 | -1): string[] {
  // A copy, because `list` is the caller's current selection and must stay as it is.
  const moved = [...list];
  // For ["dash", "pos"] with index 0 and step 1 this reads "dash" and "pos", and the swap gives
  // ["pos", "dash"]. Past either end one of the two is undefined.
  const [item, other] = [list[index], list[index + step]];
  // Without this check a step past the end would write undefined into the list and lengthen it.
  if (item !== undefined && other !== undefined)
    [moved[index], moved[index + step]] = [other, item];
  return moved;
}
