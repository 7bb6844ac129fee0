import { type ReactNode, useState } from "react";

import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { Group } from "../../kit/Group.tsx";

interface ToolFormProps {
  label: string;
  /** What the button says, where that is not the label. */
  button?: string;
  /** Nothing is entered yet: the form stands open. Later it waits behind its button, so that the list comes first. */
  isFirst: boolean;
  children: ReactNode;
}

export function ToolForm({ label, button, isFirst, children }: ToolFormProps) {
  const [isOpen, setIsOpen] = useState(false);
  if (isFirst) {
    return (
      <Group label={label} heading>
        {children}
      </Group>
    );
  }
  return (
    <NewRecord label={label} {...(button && { button })} isOpen={isOpen} onOpen={setIsOpen}>
      {children}
    </NewRecord>
  );
}
