import { useState } from "react";

import { currentUser } from "../access/currentUser.ts";
import { openStore } from "../storage/storedState.ts";
import { hasShapeOf } from "../storage/storedValue.ts";
import { typedOver, useFormOfDay } from "./useFormOfDay.ts";

/** What somebody typed for a record that is still to be made. It stays on this device. */
interface BegunForm {
  /** Id of the user who did; nobody else sees it. */
  by: string;
  /** What the record belongs to, such as an account. */
  of: string;
  at: number;
  typed: object;
}

const none: Record<string, BegunForm> = {};
const begunForms = () => openStore("acct.forms.new.v1", none);
const keptMs = 24 * 60 * 60_000;

/** Of other books than those that come now. */
export const dropBegunForms = () => begunForms().set(none);

/**
 * The form of the next record. What is typed waits for a day: for whoever looks something up elsewhere, or whose phone
 * closes the page. `startNext` follows a save, after which nothing waits but what `stays`. A form that stays open while
 * the screen goes on to another account takes along what was typed on it, as `carried` says, and leaves what only waited
 * there.
 */
export function useNewForm<Form extends object>(
  name: string,
  empty: () => Form,
  of = "",
  carried = (form: Form) => form,
) {
  const by = currentUser()?.id ?? "";
  const waiting = () => {
    const begun = begunForms().get()[name];
    const isWanted = begun?.by === by && begun.of === of && Date.now() - begun.at < keptMs;
    return isWanted ? fittingFields(begun.typed, empty()) : {};
  };
  const [form, show] = useFormOfDay(empty, waiting);
  const [isUsed, setIsUsed] = useState(false);
  const [shownOf, setShownOf] = useState(of);
  if (shownOf !== of) {
    setShownOf(of);
    show(isUsed ? carried(form) : { ...empty(), ...waiting() });
  }
  const enter = (next: Form, typed: Partial<Form>) => {
    show(next);
    setIsUsed(true);
    // At once: a save may lead to another screen, and this one is drawn no more.
    const { [name]: _, ...others } = begunForms().get();
    const isBegun = Object.keys(typed).length > 0;
    begunForms().set(isBegun ? { ...others, [name]: { by, of, at: Date.now(), typed } } : others);
  };
  const setForm = (next: Form) => enter(next, typedOver(empty(), next));
  const startNext = (next: Form, stays: Partial<Form> = {}) => enter(next, stays);
  return [form, setForm, startNext] as const;
}

/** An older version may have kept a field in another shape. */
const fittingFields = <Form extends object>(typed: object | null, blank: Form) =>
  Object.fromEntries(
    Object.entries(typed ?? {}).filter(([field, value]) =>
      hasShapeOf(value, blank[field as keyof Form]),
    ),
  ) as Partial<Form>;
