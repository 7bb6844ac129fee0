type Field = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

/** All of a kind in the test's page. */
export const all = <Kind extends Element>(selector: string): Kind[] => [
  ...document.querySelectorAll<Kind>(selector),
];

/** The button whose text is or holds the label. */
export function buttonOf(label: string): HTMLButtonElement {
  const buttons = all<HTMLButtonElement>("button");
  const nameOf = (each: HTMLButtonElement) => (each.ariaLabel ?? each.textContent).trim();
  const button =
    buttons.find((each) => nameOf(each) === label) ??
    buttons.find((each) => nameOf(each).includes(label));
  if (!button) throw new Error(`no button «${label}»`);
  return button;
}

/** As a user types: React hears of it only past its own setter. */
export function type(field: Field, text: string): void {
  const prototype = Object.getPrototypeOf(field) as object;
  Object.getOwnPropertyDescriptor(prototype, "value")?.set?.call(field, text);
  field.dispatchEvent(
    new Event(field instanceof HTMLSelectElement ? "change" : "input", { bubbles: true }),
  );
}

const searches = "[enterkeyhint=search], [aria-keyshortcuts]";
const texts = `:is(input:is([type=text], [type=tel], :not([type])), textarea):not(.is-num, ${searches}, [readonly])`;

/**
 * Answers every question of the page: the first with its first answer, the next with its second, so that from and to
 * differ. What is typed is a text, a reason and a currency's code alike.
 */
export function fillForm(): void {
  all<HTMLSelectElement>("select").forEach((select, i) =>
    type(select, select.options[Math.min(i + 1, select.options.length - 1)]!.value),
  );
  all("fieldset:not(:has(:checked))").forEach((question, place) => {
    const answers = question.querySelectorAll("input");
    answers[Math.min(place, answers.length - 1)]?.click();
  });
  for (const text of all<HTMLInputElement>(texts)) type(text, "SAR");
  for (const date of all<HTMLInputElement>("input[type=date]")) type(date, "2026-03-05");
  for (const number of all<HTMLInputElement>("input.is-num")) type(number, "5");
}
