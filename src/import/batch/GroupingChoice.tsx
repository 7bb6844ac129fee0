import { Button } from "../../core/forms/Button.tsx";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { Party } from "../../core/records/party.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { Grouping, GroupingMode } from "./previewGroup.ts";

interface GroupingChoiceProps {
  grouping: Grouping;
  parties: readonly Party[];
  /** The preview shows this grouping. */
  isBuilt: boolean;
  onChange: (grouping: Grouping) => void;
  onBuild: () => void;
}

const modes: { value: GroupingMode; label: string }[] = [
  { value: "each", label: "حساب لكل ملف" },
  { value: "byname", label: "دمج الملفات اللي ليها نفس العميل" },
  { value: "one", label: "كل الملفات في حساب واحد" },
];

/** What becomes of the files: an account each, one a customer, or one for all. */
export function GroupingChoice(props: GroupingChoiceProps) {
  const { grouping, parties, isBuilt, onChange, onBuild } = props;
  return (
    <Group label="طريقة التجميع" heading>
      <ChoiceRow
        label="تعمل إيه بالملفات؟"
        value={grouping.mode}
        onChange={(mode) => onChange({ ...grouping, mode })}
        options={modes}
      />
      {grouping.mode === "one" && (
        <>
          <TextField
            label="اسم الحساب"
            value={grouping.name}
            onChange={(name) => onChange({ ...grouping, name })}
          />
          <PartyPicker
            label="على"
            parties={parties}
            value={grouping.target}
            onChange={(target) => onChange({ ...grouping, target })}
            pre={[{ value: "new", label: "حساب جديد" }]}
          />
        </>
      )}
      {!isBuilt && <Button onClick={onBuild}>غيّر الطريقة وجهّز المعاينة من جديد</Button>}
    </Group>
  );
}
