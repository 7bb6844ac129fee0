import { useState } from "react";

import { applyNext } from "../storage/sharedValue.ts";
import type { Next } from "../storage/store.ts";
import { useToday } from "../values/useToday.ts";

/**
 * The state of a form, held as what differs from the empty one: a date that was left at today's goes on with the day
 * while the screen lies open overnight.
 */
export function useFormOfDay<Form extends object>(
  empty: () => Form,
): [form: Form, set: (next: Next<Form>) => void, typed: Partial<Form>] {
  const today = useToday();
  const [blank, setBlank] = useState(() => ({ today, form: empty() }));
  if (blank.today !== today) setBlank({ today, form: empty() });
  const [typed, setTyped] = useState<Partial<Form>>({});
  const set = (next: Next<Form>) =>
    setTyped((before) => typedOver(blank.form, applyNext(next, { ...blank.form, ...before })));
  return [{ ...blank.form, ...typed }, set, typed];
}

/** The fields that differ from the empty form's. */
const typedOver = <Form extends object>(blank: Form, form: Form) =>
  Object.fromEntries(
    Object.entries(form).filter(([field, value]) => value !== blank[field as keyof Form]),
  ) as Partial<Form>;
