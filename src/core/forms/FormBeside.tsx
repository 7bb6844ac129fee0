import { type ReactNode, useEffect } from "react";

import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useBackClose } from "../navigation/useBackClose.ts";
import { NewBar } from "./NewBar.tsx";

interface FormBesideProps {
  /** Heading of the form. */
  label: string;
  /** What opens it on a phone, where the heading doesn't say it. */
  button?: string;
  /** Only a phone asks: there form and list take turns. */
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  form: ReactNode;
  /** What the form adds to. */
  children: ReactNode;
}

/** A list with the form for its next record: beside it on a wide screen, behind a button under the thumb on a phone. */
export function FormBeside(props: FormBesideProps) {
  const { label, button = label, isOpen, onOpen, form, children } = props;
  useBackClose(isOpen, () => onOpen(false));
  useEffect(() => {
    if (isOpen) scrollTo(0, 0);
  }, [isOpen]);
  return (
    <>
      <div className={isOpen ? "tx-cols tx-turns is-form" : "tx-cols tx-turns"}>
        <div className="tx-stack">{children}</div>
        <aside className="tx-stack is-stuck">
          <Group
            label={label}
            heading
            actions={
              isOpen && (
                <PlainButton variant="ghost" compact onClick={() => onOpen(false)}>
                  إغلاق
                </PlainButton>
              )
            }
          >
            {form}
          </Group>
        </aside>
      </div>
      {!isOpen && <NewBar label={button} onNew={() => onOpen(true)} />}
    </>
  );
}
