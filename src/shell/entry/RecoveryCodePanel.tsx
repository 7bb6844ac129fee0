import { Button } from "../../core/forms/Button.tsx";
import { CopyButton } from "../../kit/CopyButton.tsx";

/** Shows a new recovery code, the only time it can be read. */
export const RecoveryCodePanel = ({ code, onDone }: { code: string; onDone: () => void }) => (
  <>
    <p>
      احتفظ بكود الاسترجاع ده في مكان آمن (اكتبه في ورقة أو صوّره). لو المدير نسي الباسورد هو الوسيلة
      الوحيدة لتغييره من غير ما تمسح البيانات. مش هيظهر تاني.
    </p>
    <bdi className="tx-code" data-nolang="1">
      {code}
    </bdi>
    <CopyButton text={code} wide>
      نسخ الكود
    </CopyButton>
    <Button wide onClick={onDone}>
      حفظت الكود
    </Button>
  </>
);
