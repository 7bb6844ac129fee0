import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import type { Change } from "../../core/records/change.ts";
import type { DirectoryEntry } from "../../core/records/directory.ts";
import { newId } from "../../core/values/ids.ts";
import { replaceRecords } from "../../core/values/recordIndex.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { DirectoryEntryForm } from "./DirectoryEntryForm.tsx";
import {
  type ContactPurpose,
  type DirectoryForm,
  emptyDirectoryForm,
  firstContactMessage,
} from "./worldDirectory.ts";
import { WorldEntryPanel } from "./WorldEntryPanel.tsx";

/** What the user is doing in this tab; it stays while he looks at another one. */
export interface WorldTab {
  purpose: ContactPurpose;
  openId: string;
  /** The message of the open entry as edited; empty for the ready one. */
  message: string;
  isAdding: boolean;
  form: DirectoryForm;
}

export const newWorldTab: WorldTab = {
  purpose: "buy",
  openId: "",
  message: "",
  isAdding: false,
  form: emptyDirectoryForm,
};

interface WorldDirectoryProps {
  /** The own and ready-made entries that the search finds. */
  entries: readonly DirectoryEntry[];
  setDir: Change<DirectoryEntry[]>;
  ai: AiAccess;
  tab: WorldTab;
  onTab: (tab: WorldTab) => void;
}

const purposes: readonly { value: ContactPurpose; label: string }[] = [
  { value: "buy", label: "شراء بضاعة" },
  { value: "sell", label: "بيع بضاعة" },
  { value: "promo", label: "ترويج / تعارف" },
];

/** Outside contacts, each with a first message ready to send. */
export function WorldDirectory(props: WorldDirectoryProps) {
  const { entries, setDir, ai, tab, onTab } = props;
  const { purpose, openId, message, isAdding, form } = tab;
  const set = (fields: Partial<WorldTab>) => onTab({ ...tab, ...fields });

  const copy = ({ name, country, cats, kind, site }: DirectoryEntry) => {
    const copied = { ...emptyDirectoryForm, name, country, cats, kind, site };
    const entry = { id: newId("dr"), ...copied, seed: false };
    const along = { done: "اتنسخ لقايمتك. عدّل بياناته.", forMs: 2500 };
    if (setDir((dir) => [...dir, entry], along)) set({ openId: "" });
  };
  const add = () => {
    const entry = { id: newId("dr"), ...form, name: form.name.trim() };
    if (setDir((dir) => [...dir, entry])) set({ form: emptyDirectoryForm, isAdding: false });
  };
  const change = (changed: DirectoryEntry) => void setDir((dir) => replaceRecords(dir, [changed]));
  return (
    <>
      <NewRecord
        label="إضافة مورد / جهة"
        button="+ إضافة مورد / جهة"
        heading="دليل عالمي"
        isOpen={isAdding}
        onOpen={(isOpen) => set({ isAdding: isOpen })}
      >
        <DirectoryEntryForm
          form={form}
          onForm={(next) => set({ form: next })}
          onSave={add}
          onClose={() => set({ isAdding: false })}
        />
      </NewRecord>
      <ChoiceRow
        label="الغرض من الرسالة"
        value={purpose}
        onChange={(next) => set({ purpose: next, message: "" })}
        options={purposes}
      />
      {entries.length > 0 && (
        <Group label="">
          <ul className="tx-rows">
            {entries.map((entry) => (
              <li key={entry.id}>
                <EntryRow
                  entry={entry}
                  isOpen={entry.id === openId}
                  onToggle={() => set({ openId: entry.id === openId ? "" : entry.id, message: "" })}
                />
                {entry.id === openId && (
                  <WorldEntryPanel
                    entry={entry}
                    text={message || firstContactMessage(purpose, entry.name)}
                    onText={(next) => set({ message: next })}
                    ai={ai}
                    onCopy={() => copy(entry)}
                    onChange={change}
                    onDelete={() => void setDir((dir) => dir.filter(({ id }) => id !== entry.id))}
                  />
                )}
              </li>
            ))}
          </ul>
        </Group>
      )}
    </>
  );
}

interface EntryRowProps {
  entry: DirectoryEntry;
  isOpen: boolean;
  onToggle: () => void;
}

const EntryRow = ({ entry, isOpen, onToggle }: EntryRowProps) => (
  <button type="button" className="tx-row" aria-expanded={isOpen} onClick={onToggle}>
    <span className="tx-dot is-initials" data-nolang="1" aria-hidden="true">
      {[...entry.name][0]}
    </span>
    <span className="tx-body">
      <b dir="auto" data-nolang={entry.seed ? undefined : "1"}>
        {entry.name}
      </b>
      <small>
        <span>{entry.country}</span>
        {" · "}
        <span>{entry.kind}</span>
      </small>
      <small>{entry.cats}</small>
    </span>
    <small className="tx-soft">{entry.seed ? "موقع رسمي" : "مسجل عندك"}</small>
  </button>
);
