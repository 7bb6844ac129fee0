import { type ReactNode, useEffect, useRef, useState } from "react";

import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useBackClose } from "../navigation/useBackClose.ts";
import { NewBar } from "./NewBar.tsx";

interface NewRecordProps {
  /** "طلب جديد": the button, and the heading of the form. */
  label: string;
  /** What the button says, where that is not the label. */
  button?: string;
  /** Heading of the list, beside the button on a wide screen. */
  heading?: ReactNode;
  /** Further ways beside the button. */
  more?: ReactNode;
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  /** What is typed stays while the form is closed. */
  keeps?: boolean;
  children: ReactNode;
}

/** A form behind its button, so that the list comes first: under the thumb on a phone, at the top on a wide screen. */
export function NewRecord(props: NewRecordProps) {
  const { label, button = label, heading, more, isOpen, onOpen, keeps, children } = props;
  const form = useRef<HTMLDivElement>(null);
  const [wasOpen, setWasOpen] = useState(isOpen);
  // The form of the very first record stands open by itself: there is nothing to go back to.
  const [wasClosed, setWasClosed] = useState(!isOpen);
  useBackClose(isOpen && wasClosed, () => onOpen(false));
  if (isOpen && !wasOpen) setWasOpen(true);
  if (!isOpen && !wasClosed) setWasClosed(true);
  useEffect(() => {
    if (!isOpen || !wasClosed) return; // unasked it opens no keyboard
    // The button that opened it may stand far below.
    const isTall = (form.current?.offsetHeight ?? 0) > innerHeight * 0.7;
    form.current?.scrollIntoView({ block: isTall ? "start" : "center" });
    form.current?.querySelector("input")?.focus({ preventScroll: true });
  }, [isOpen, wasClosed]);
  return (
    <>
      {!isOpen && (
        <NewBar label={button} heading={heading} more={more} onNew={() => onOpen(true)} />
      )}
      {(isOpen || (keeps && wasOpen)) && (
        <div ref={form} hidden={!isOpen}>
          <Group
            label={label}
            heading
            actions={
              wasClosed && (
                <PlainButton variant="ghost" compact onClick={() => onOpen(false)}>
                  إغلاق
                </PlainButton>
              )
            }
          >
            {children}
          </Group>
        </div>
      )}
    </>
  );
}
