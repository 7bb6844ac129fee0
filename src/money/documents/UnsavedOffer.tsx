import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { documentKinds, isItemDocument } from "./documentKinds.ts";
import type { UnsavedDocument } from "./unsavedDocument.ts";

interface UnsavedOfferProps {
  unsaved: UnsavedDocument;
  onResume: () => void;
  onDrop: () => void;
}

/** Above an empty form: the document that was begun and not saved, known by its goods or amount. */
export function UnsavedOffer({ unsaved: { kind, form }, onResume, onDrop }: UnsavedOfferProps) {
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
      <span data-nolang="1">{isItemDocument({ kind }) ? goods?.join("، ") : form.amount}</span>
    </Callout>
  );
}
