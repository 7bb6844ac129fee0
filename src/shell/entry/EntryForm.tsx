import type { ReactNode } from "react";

import { Callout } from "../../kit/Callout.tsx";

interface EntryFormProps {
  title: string;
  onSubmit: () => void;
  children: ReactNode;
}

/** The card of the lock screen: Enter does what its main button does. */
export const EntryForm = ({ title, onSubmit, children }: EntryFormProps) => (
  <form
    className="tx-group"
    onSubmit={(event) => {
      event.preventDefault();
      onSubmit();
    }}
  >
    <h2>{title}</h2>
    {children}
  </form>
);

export const EntryError = ({ text }: { text: string }) =>
  text && <Callout title={text} tone="bad" alert />;
