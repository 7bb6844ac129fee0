/*
 * Offers two scanning choices and stores them under posConfigKey, each as one optional field of
 * the same record.
 */
import { type PosConfig, posConfigKey } from "../../core/records/posSale.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";

const empty: PosConfig = {};

/** How the cashier scans on this device. */
export function CashierCard() {
  // A missing field has a meaning: only a stored false turns continuous scanning off, and only a
  // stored true turns the weight question on. With nothing stored, the card shows "on" and "off".
  const [config, setConfig] = useStoredState(posConfigKey, empty);
  // Merges into the stored record, so changing `wt` leaves `cont` and any other field as they
  // were.
  const change = (fields: PosConfig) => setConfig((stored) => ({ ...stored, ...fields }));
  return (
    <Group label="الكاشير" heading>
      <ChoiceRow
        label="المسح بالكاميرا"
        value={config.cont === false ? "once" : "on"}
        onChange={(answer) => change({ cont: answer === "on" })}
        options={[
          { value: "on", label: "متواصل (كل مسح بيضيف الصنف)" },
          { value: "once", label: "مرة واحدة" },
        ]}
      />
      <ChoiceRow
        label="الوزن أو الكمية بعد المسح (يدوي)"
        value={config.wt === true ? "on" : "off"}
        onChange={(answer) => change({ wt: answer === "on" })}
        options={[
          { value: "off", label: "متوقف" },
          { value: "on", label: "شغال (للأصناف المعلّمة بالوزن)" },
        ]}
      />
      <p>
        مع المسح المتواصل الكاميرا بتفضل شغالة والصنف بيتضاف بسعره بمجرد ما تمسحه. المسح تاني للصنف
        بيزوّد واحد. الأصناف اللي بتتباع بالوزن بتعلّمها من شاشة الصنف، وبعد مسحها بتكتب الوزن مكان
        الكمية.
      </p>
    </Group>
  );
}
