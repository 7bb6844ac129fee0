import { useRef, useState } from "react";

/** What is half typed, and a look at its newest state for whoever waited for an answer in the meantime. */
export function useForm<Form extends object>(
  first: Form,
): [form: Form, set: (fields: Partial<Form>) => void, newest: () => Form] {
  const [form, setForm] = useState(first);
  const newest = useRef(form);
  const set = (fields: Partial<Form>) => {
    newest.current = { ...newest.current, ...fields };
    setForm(newest.current);
  };
  return [form, set, () => newest.current];
}
