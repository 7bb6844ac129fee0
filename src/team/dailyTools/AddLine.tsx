import { useState } from "react";

import { PlainButton } from "../../kit/PlainButton.tsx";

interface AddLineProps {
  label: string;
  onAdd: (text: string) => void;
}

/** A field that adds one thing after the other: Enter keeps the focus in it. */
export function AddLine({ label, onAdd }: AddLineProps) {
  const [text, setText] = useState("");
  return (
    <form
      className="tx-add-line"
      onSubmit={(event) => {
        event.preventDefault();
        if (!text.trim()) return;
        onAdd(text);
        setText("");
      }}
    >
      <input
        className="tx-input"
        dir={text ? "auto" : undefined}
        autoComplete="off"
        enterKeyHint="enter"
        aria-label={label}
        placeholder={label}
        value={text}
        onChange={({ target }) => setText(target.value)}
      />
      <PlainButton type="submit" variant="secondary">
        ضيف
      </PlainButton>
    </form>
  );
}
