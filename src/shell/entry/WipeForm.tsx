import { useState } from "react";

import { DeletePinDialog } from "../../core/access/DeletePinDialog.tsx";
import { Button } from "../../core/forms/Button.tsx";
import { LabeledInput } from "../../core/forms/LabeledInput.tsx";
import { wipeAllData } from "../../core/storage/wipeAllData.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";

/** The last way back in. Without `onBack` it is the only one. */
export function WipeForm({ onBack }: { onBack?: (() => void) | undefined }) {
  const [word, setWord] = useState("");
  return (
    <Group label="مفيش كود استرجاع" heading>
      <DeletePinDialog hasBackButton={false} />
      <p>
        الطريقة الوحيدة هي مسح بيانات البرنامج من الجهاز ده، وبعدها ترجّع بياناتك من النسخة الاحتياطية
        أو من جوجل درايف (لو كنت عاملهم)، وتعمل حساب مدير جديد.
      </p>
      <Callout
        tone="bad"
        title="تحذير: أي بيانات مش متسجلة في نسخة احتياطية أو درايف على الجهاز ده هتضيع."
      />
      <LabeledInput
        label={
          <>
            اكتب كلمة (<bdi data-nolang>مسح</bdi>) للتأكيد
          </>
        }
        value={word}
        onChange={setWord}
      />
      <Button variant="danger" wide disabled={word.trim() !== "مسح"} onClick={() => wipeAllData()}>
        مسح البيانات وبدء من جديد
      </Button>
      {onBack && (
        <Button variant="ghost" wide onClick={onBack}>
          رجوع
        </Button>
      )}
    </Group>
  );
}
