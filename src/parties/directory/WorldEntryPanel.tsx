import { useState } from "react";

import { AiRewriteBar } from "../../core/ai/AiRewriteBar.tsx";
import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import { Button } from "../../core/forms/Button.tsx";
import { DeleteInTwo } from "../../core/forms/DeleteInTwo.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import type { DirectoryEntry } from "../../core/records/directory.ts";
import { TextField } from "../../kit/TextField.tsx";
import { ContactActions } from "./ContactActions.tsx";
import { DirectoryEntryForm } from "./DirectoryEntryForm.tsx";

interface WorldEntryPanelProps {
  entry: DirectoryEntry;
  text: string;
  onText: (text: string) => void;
  ai: AiAccess;
  /** Takes a ready-made entry into the user's own list. */
  onCopy: () => void;
  onChange: (entry: DirectoryEntry) => void;
  onDelete: () => void;
}

/** What is known of an outside contact, and the first message to it. */
export function WorldEntryPanel(props: WorldEntryPanelProps) {
  const { entry, text, onText, ai, onCopy, onChange, onDelete } = props;
  const { seed, nt, ph, em, site } = entry;
  const [edited, setEdited] = useState<DirectoryEntry>();
  if (edited)
    return (
      <div className="tx-inset tx-stack">
        <DirectoryEntryForm
          form={edited}
          onForm={(form) => setEdited({ ...edited, ...form })}
          onSave={() => {
            onChange({ ...edited, name: edited.name.trim() });
            setEdited(undefined);
          }}
          onClose={() => setEdited(undefined)}
        />
      </div>
    );
  return (
    <div className="tx-inset tx-stack">
      {seed && (
        <p className="tx-soft">
          الدليل الجاهز فيه الموقع الرسمي بس. مفيش أرقام تليفون مكتوبة عمداً. افتح الموقع، خد بيانات
          التواصل الرسمية، وضيفها بنفسك.
        </p>
      )}
      {nt && (
        <p data-nolang="1">
          <WholeNumbers text={nt} />
        </p>
      )}
      {(ph || em) && (
        <p>
          <bdi className="tx-n">
            <WholeNumbers text={ph} />
          </bdi>
          {ph && em && " · "}
          <bdi data-nolang="1">{em}</bdi>
        </p>
      )}
      <TextField label="نص الرسالة" rows={5} value={text} onChange={onText} data-nolang="1" />
      <AiRewriteBar
        ai={ai}
        text={text}
        hint="It is a first contact message to a food supplier or buyer."
        onText={onText}
      />
      <div className="tx-actions">
        <ContactActions phone={ph} email={em} site={site} message={text} />
        {seed ? (
          <Button variant="secondary" compact onClick={onCopy}>
            نسخ لقايمتي وإضافة بيانات التواصل
          </Button>
        ) : (
          <>
            <Button variant="secondary" compact onClick={() => setEdited(entry)}>
              تعديل
            </Button>
            <DeleteInTwo onDelete={onDelete} />
          </>
        )}
      </div>
    </div>
  );
}
