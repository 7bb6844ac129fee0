import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { Button } from "../../kit/Button.tsx";
import { ownerNeededText } from "../ownerNeededText.ts";

/** Stops dealing with a party, which everybody may, or lets it go on, which takes the owner's right. */
export function BlockSwitch({
  isBlocked,
  onChange,
}: {
  isBlocked: boolean;
  onChange: (isBlocked: boolean) => void;
}) {
  const [isRefused, setIsRefused] = useState(false);
  const press = () => {
    const mayChange = !isBlocked || hasRight("del");
    setIsRefused(!mayChange);
    if (mayChange) onChange(!isBlocked);
  };
  return (
    <div className={isBlocked ? "tx-block is-on is-r" : "tx-block"}>
      <NavIcon n="ban" />
      <div>
        <b>{isBlocked ? "الحساب ده محظور" : "حظر التعامل"}</b>
        <small>
          {isBlocked
            ? "مفيش فواتير ولا حركات جديدة ولا بيع في الكاشير غير بتجاوز من صاحب النشاط. سندات القبض شغالة."
            : "لو فعلته، الحساب بيتحط في القائمة الحمراء وبيتمنع التعامل الجديد معاه."}
        </small>
      </div>
      <Button variant={isBlocked ? "danger" : "secondary"} compact onClick={press}>
        {isBlocked ? "رفع الحظر" : "تفعيل الحظر"}
      </Button>
      {isRefused && <output>{ownerNeededText}</output>}
    </div>
  );
}
