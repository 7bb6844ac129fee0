import { useState } from "react";

import { PlainButton } from "../../kit/PlainButton.tsx";
import { hasRight } from "../access/rights.ts";
import { NavIcon } from "../icons/NavIcon.tsx";

interface BlockSwitchProps {
  isBlocked: boolean;
  onChange: (isBlocked: boolean) => void;
  /** How it stands, and what that means. */
  title: string;
  text: string;
  /** For whoever may block, but not take a block back. */
  refusal: string;
}

/** Stops dealing with something, which everybody may, or lets it go on, which takes the owner's right. */
export function BlockSwitch({ isBlocked, onChange, title, text, refusal }: BlockSwitchProps) {
  const [isRefused, setIsRefused] = useState(false);
  const press = () => {
    const mayChange = !isBlocked || hasRight("del");
    setIsRefused(!mayChange);
    if (mayChange) onChange(!isBlocked);
  };
  return (
    <div className={isBlocked ? "tx-block is-on is-r" : "tx-block"} data-noexp>
      <NavIcon n="ban" />
      <div>
        <b>{title}</b>
        <small>{text}</small>
      </div>
      <PlainButton variant={isBlocked ? "danger" : "secondary"} compact onClick={press}>
        {isBlocked ? "رفع الحظر" : "تفعيل الحظر"}
      </PlainButton>
      {isRefused && <output>{refusal}</output>}
    </div>
  );
}
