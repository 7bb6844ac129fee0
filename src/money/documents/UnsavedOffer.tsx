import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { documentKinds, isItemDocument } from "./documentKinds.ts";
import type { UnsavedDocument } from "./unsavedDocument.ts";

interface UnsavedOfferProps {
  unsaved: UnsavedDocument;
  /** Of its account; several may wait. */
  name: string | undefined;
  onResume: () => void;
  onDrop: () => void;
}

/** Above an empty form: the document that was begun and not saved, known by its account and its goods or amount. */
export function UnsavedOffer({ unsaved, name, onResume, onDrop }: UnsavedOfferProps) {
  const { kind, form } = unsaved;
  const goods = form.lines?.map(({ n }) => n.trim()).filter(Boolean);
  return (
    <Callout
      tone="note"
      title={
        <>
          <span>{documentKinds[kind].tab}</span> <span>لسه من غير حفظ</span>
        </>
      }
      actions={
        <>
          <PlainButton compact onClick={onResume}>
            كمّل
          </PlainButton>
          <PlainButton compact variant="ghost" onClick={onDrop}>
            امسح
          </PlainButton>
        </>
      }
    >
      <span data-nolang="1">
        {name && (
          <>
            <bdi>{name}</bdi>
            {": "}
          </>
        )}
        {isItemDocument({ kind }) ? goods?.join("، ") : form.amount}
      </span>
    </Callout>
  );
}
