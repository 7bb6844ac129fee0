import type { Party } from "../../core/records/party.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";

interface GoodsValuePanelProps {
  mode: NonNullable<Party["gm"]>;
  onMode: (mode: NonNullable<Party["gm"]>) => void;
}

const explanations = {
  "": "الاتجاه المعتاد: صادر للعميل = مدين، وارد منه = دائن.",
  r: "الاتجاه المعكوس: صادر = دائن، وارد = مدين.",
  x: "مقفولة: البضاعة بتظهر كمية وسعر بس.",
};

/** How goods that moved without a sum count in the statement. */
export function GoodsValuePanel({ mode, onMode }: GoodsValuePanelProps) {
  const isOff = mode === "x";
  return (
    <Group label="قيمة البضاعة في كشف الحساب" heading className="ac-noprint">
      <p>
        <span>{explanations[mode]}</span>{" "}
        <span>العرض في الكشف بس، والحركات المخزنة ما بتتغيرش.</span>
      </p>
      <div className="tx-actions">
        <PlainButton
          variant="secondary"
          disabled={isOff}
          onClick={() => onMode(mode === "r" ? "" : "r")}
        >
          اقلب الاتجاه
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => onMode(isOff ? "" : "x")}>
          {isOff ? "احسب قيمة البضاعة" : "إيقاف حساب القيمة"}
        </PlainButton>
      </div>
    </Group>
  );
}
