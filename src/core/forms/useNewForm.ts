import { useState } from "react";

import { currentUser } from "../access/currentUser.ts";
import { openStore } from "../storage/storedState.ts";
import { hasShapeOf } from "../storage/storedValue.ts";
import { typedOver, useFormOfDay } from "./useFormOfDay.ts";

/** What somebody typed for a record that is still to be made. It stays on this device. */
interface BegunForm {
  at: number;
  typed: object;
}

/** By form, by what the record belongs to, such as an account, and by user: nobody else sees it. */
const none: Record<string, BegunForm> = {};
const begunForms = () => openStore("acct.forms.new.v1", none);
const keptMs = 24 * 60 * 60_000;
const isFresh = (begun: BegunForm | null | undefined) => Date.now() - Number(begun?.at) < keptMs;

/** Of other books than those that come now. */
export const dropBegunForms = () => begunForms().set(none);

/**
 * The form of the next record. What is typed waits for a day: for whoever looks something up elsewhere, or whose phone
 * closes the page. `startNext` follows a save, after which nothing waits but what `stays`. A form that stays open while
 * the screen goes on to another account shows what waits there, else it takes along what was just typed, as `carried`
 * says.
 */
export function useNewForm<Form extends object>(
  name: string,
  empty: () => Form,
  of = "",
  carried = (form: Form) => form,
) {
  const place = [name, of, currentUser()?.id].join(" ");
  const waiting = () => {
    const begun = begunForms().get()[place];
    return isFresh(begun) ? fittingFields(begun?.typed, empty()) : {};
  };
  const [form, show] = useFormOfDay(empty, waiting);
  const [isUsed, setIsUsed] = useState(false);
  const [shownPlace, setShownPlace] = useState(place);
  /** Another than the shown one as long as what was carried along is left as it is. */
  const [keptPlace, setKeptPlace] = useState(place);
  if (shownPlace !== place) {
    const begun = waiting();
    const isCarried = isUsed && Object.keys(begun).length === 0;
    setShownPlace(place);
    setIsUsed(isCarried);
    if (!isCarried) setKeptPlace(place);
    show(isCarried ? carried(form) : { ...empty(), ...begun });
  }
  const enter = (next: Form, typed: Partial<Form>) => {
    show(next);
    setIsUsed(true);
    setKeptPlace(place);
    // At once: a save may lead to another screen, and this one is drawn no more.
    const forms = Object.entries(begunForms().get()).filter(
      ([other, begun]) => other !== place && other !== keptPlace && isFresh(begun),
    );
    if (Object.keys(typed).length > 0) forms.push([place, { at: Date.now(), typed }]);
    begunForms().set(Object.fromEntries(forms));
  };
  const setForm = (next: Form) => enter(next, typedOver(empty(), next));
  const startNext = (next: Form, stays: Partial<Form> = {}) => enter(next, stays);
  return [form, setForm, startNext] as const;
}

/** An older version may have kept a field in another shape. */
const fittingFields = <Form extends object>(typed: object | null | undefined, blank: Form) =>
  Object.fromEntries(
    Object.entries(typed ?? {}).filter(([field, value]) =>
      hasShapeOf(value, blank[field as keyof Form]),
    ),
  ) as Partial<Form>;
