import { type ReactNode, useEffect, useRef, useState } from "react";

import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useBackClose } from "../navigation/useBackClose.ts";
import { useOwnPage } from "../navigation/useOwnPage.ts";
import { NewBar } from "./NewBar.tsx";

interface FormBesideProps {
  /** Heading of the form. */
  label: string;
  /** What opens it on a phone, where the heading doesn't say it. */
  button?: string;
  /** `close` leads back to the list on a phone; on a wide screen both stay. */
  form: ReactNode | ((close: () => void) => ReactNode);
  /** Groups with further forms, below this one. */
  more?: ReactNode;
  /** An open record takes the screen; what was typed beside and in the list waits. */
  record?: ReactNode;
  onCloseRecord?: () => void;
  /** What the form adds to. */
  children: ReactNode;
}

/** A list with the form for its next record: beside it on a wide screen, behind a button under the thumb on a phone. */
export function FormBeside(props: FormBesideProps) {
  const { label, button = label, form, more, record, onCloseRecord = () => {}, children } = props;
  const [isOpen, setIsOpen] = useState(false);
  const isAway = Boolean(record);
  if (isAway && isOpen) setIsOpen(false);
  const close = () => setIsOpen(false);
  useBackClose(isOpen, close);
  useOwnPage(isAway, onCloseRecord);
  const aside = useRef<HTMLElement>(null);
  useEffect(() => {
    if (isOpen) aside.current?.querySelector<HTMLElement>(firstField)?.focus();
  }, [isOpen]);
  return (
    <>
      {record}
      <div className={isOpen ? "tx-cols tx-turns is-form" : "tx-cols tx-turns"} hidden={isAway}>
        <div className="tx-stack">{children}</div>
        <aside ref={aside} className="tx-stack is-stuck ac-noprint" data-noexp>
          <Group
            label={label}
            heading
            actions={
              isOpen && (
                <PlainButton variant="ghost" compact onClick={close}>
                  إغلاق
                </PlainButton>
              )
            }
          >
            {typeof form === "function" ? form(close) : form}
          </Group>
          {more}
        </aside>
      </div>
      {!isOpen && !isAway && <NewBar label={button} onNew={() => setIsOpen(true)} />}
    </>
  );
}

/** Or the first answer: no keyboard hides what is chosen before one writes. */
const firstField = ".tx-head ~ * :is(input, select, textarea, button)";
