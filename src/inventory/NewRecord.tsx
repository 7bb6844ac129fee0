import { type ReactNode, useEffect, useRef } from "react";

import { Glyph } from "../core/icons/Glyph.tsx";
import { Group } from "../kit/Group.tsx";
import { PlainButton } from "../kit/PlainButton.tsx";

interface NewRecordProps {
  /** "طلب جديد": the button, and the heading of the form. */
  label: string;
  /** Heading of the list, beside the button on a wide screen. */
  heading?: string;
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  children: ReactNode;
}

/** A form behind its button, so that the list comes first: under the thumb on a phone, at the top on a wide screen. */
export function NewRecord({ label, heading, isOpen, onOpen, children }: NewRecordProps) {
  const form = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!isOpen) return;
    // The button that opened it may stand far below.
    form.current?.scrollIntoView({ block: "center" });
    form.current?.querySelector("input")?.focus({ preventScroll: true });
  }, [isOpen]);
  if (!isOpen)
    return (
      <div className="tx-paybar tx-new">
        {heading && <h2>{heading}</h2>}
        <PlainButton wide onClick={() => onOpen(true)}>
          <Glyph n="plus" s={20} />
          {label}
        </PlainButton>
      </div>
    );
  return (
    <div ref={form}>
      <Group
        label={label}
        heading
        actions={
          <PlainButton variant="ghost" compact onClick={() => onOpen(false)}>
            إغلاق
          </PlainButton>
        }
      >
        {children}
      </Group>
    </div>
  );
}
