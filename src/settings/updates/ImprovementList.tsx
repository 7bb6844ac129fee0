/*
 * Keeps the user's own list of ideas under `improvementsKey`. The stored value may have any shape,
 * so it goes through `readImprovements` both before drawing and before each edit. Adding, changing
 * a state and deleting all pass through `change`, which takes a function from the old list to the
 * new one. Only the text being typed is local state.
 */
import { useState } from "react";

import { useStoredState } from "../../core/storage/storedState.ts";
import { newId } from "../../core/values/ids.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import {
  type Improvement,
  improvementsKey,
  improvementStates,
  readImprovements,
} from "./improvements.ts";

/**
 * Stands outside the component so that each render passes the same array as the default, not a
 * fresh one.
 */
const noIdeas: unknown = [];

/** Ideas for the program, with what became of each. */
export function ImprovementList() {
  const [stored, setStored] = useStoredState(improvementsKey, noIdeas);
  const [text, setText] = useState("");
  const ideas = readImprovements(stored);
  // Edits the newest stored list, not the `ideas` of this render, so two quick changes build on
  // each other.
  const change = (edit: (list: Improvement[]) => Improvement[]) =>
    setStored((newest: unknown) => edit(readImprovements(newest)));
  const add = () => {
    const t = text.trim();
    // Spaces alone add nothing and stay in the field.
    if (!t) return;
    // Starts as "plan", and its id has the same "im" prefix that `readImprovements` uses.
    const idea = { id: newId("im"), t, s: "plan", d: Date.now(), src: "من عندك" };
    change((list) => [...list, idea]);
    setText("");
  };
  return (
    <Group label="التحسينات والاقتراحات" heading>
      {ideas.length === 0 && <p>مفيش اقتراحات لسه.</p>}
      {ideas.map(({ id, t, src, s }) => (
        <article key={id} className="tx-idea">
          <p data-nolang="1">{t}</p>
          {src && <small>{src}</small>}
          <div className="tx-head">
            <Chips
              label="الحالة"
              value={s}
              options={improvementStates}
              onChange={(next) =>
                change((list) => list.map((idea) => (idea.id === id ? { ...idea, s: next } : idea)))
              }
            />
            <PlainButton
              variant="ghost"
              compact
              onClick={() => change((list) => list.filter((idea) => idea.id !== id))}
            >
              حذف
            </PlainButton>
          </div>
        </article>
      ))}
      <form
        className="tx-stack"
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and load the page anew.
          event.preventDefault();
          add();
        }}
      >
        <TextField
          label="اقتراح جديد"
          placeholder="اكتب فكرة تحسين"
          value={text}
          onChange={setText}
        />
        <div className="tx-actions">
          <PlainButton type="submit" disabled={!text.trim()}>
            إضافة
          </PlainButton>
        </div>
      </form>
      <small className="tx-soft">القايمة دي بتتحفظ في النسخة الاحتياطية. الحالة بتتغير بإيدك.</small>
    </Group>
  );
}
