import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { Button } from "../../kit/Button.tsx";

interface ItemBlockProps {
  isBlocked: boolean;
  onChange: (isBlocked: boolean) => void;
}

/** Stops the sale of an item, which everybody may, or lets it go on, which takes the owner's right. */
export function ItemBlock({ isBlocked, onChange }: ItemBlockProps) {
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
        <b>{isBlocked ? "الصنف ده محظور" : "حظر الصنف"}</b>
        <small>
          {isBlocked
            ? "مفيش بيع ولا فواتير بالصنف ده غير بتجاوز من صاحب النشاط."
            : "لو فعلته، الصنف بيتمنع في الكاشير والفواتير."}
        </small>
      </div>
      <Button variant={isBlocked ? "danger" : "secondary"} compact onClick={press}>
        {isBlocked ? "رفع الحظر" : "تفعيل الحظر"}
      </Button>
      {isRefused && <output>محتاج صلاحية صاحب النشاط عشان ترفع حظر الصنف.</output>}
    </div>
  );
}
