import { useState } from "react";

import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useBackClose } from "../navigation/useBackClose.ts";
import type { Party } from "../records/party.ts";
import { findRecord } from "../values/recordIndex.ts";
import { PartyName, type SupplierMark } from "./PartyName.tsx";
import { type ExtraOption, PartySearch } from "./PartySearch.tsx";
import { PartyWarning } from "./PartyWarning.tsx";

interface PartyPickerProps {
  label: string;
  /** Hits keep their order. */
  parties: readonly Party[];
  /** A party's id or the value of an extra option. */
  value: string;
  onChange: (value: string) => void;
  /** The chosen one was pressed again. */
  onRepeat?: (() => void) | undefined;
  pre?: readonly ExtraOption[] | undefined;
  sup?: SupplierMark | undefined;
  /** Further answers after the parties, such as a new one: the keyboard comes to the parties first. */
  post?: readonly ExtraOption[] | undefined;
  /** Offers "no party", with the value "". */
  noneLabel?: string | undefined;
}

const mostInSight = 6;

/** Chooses one party: all in sight while they are few, by a search from then on. */
export function PartyPicker(props: PartyPickerProps) {
  const { label, parties, value, onChange, onRepeat, pre = [], post = [], sup, noneLabel } = props;
  const [isOpen, setIsOpen] = useState<boolean>();
  useBackClose(isOpen === true, () => setIsOpen(false));
  const extras = noneLabel ? [{ value: "", label: noneLabel }, ...pre] : pre;
  const chosen = findRecord(parties, value);
  const warning = chosen && <PartyWarning c={chosen} />;

  if (parties.length <= mostInSight) {
    const options = parties.map((party) => ({
      value: party.id,
      label: (
        <span>
          <PartyName party={party} sup={sup} marked />
        </span>
      ),
    }));
    return (
      <div className="tx-stack">
        <ChoiceRow
          label={label}
          value={value}
          onChange={onChange}
          onRepeat={onRepeat}
          options={[...extras, ...options, ...post]}
        />
        {warning}
      </div>
    );
  }
  if (isOpen) {
    const choose = (next: string) => {
      setIsOpen(false);
      onChange(next);
    };
    return (
      <PartySearch
        label={label}
        parties={parties}
        extras={[...extras, ...post]}
        sup={sup}
        onChoose={choose}
        onClose={() => setIsOpen(false)}
      />
    );
  }
  const extraLabel = extras.find((option) => option.value === value)?.label;
  return (
    <div className="tx-stack">
      <div className="tx-pick">
        <span className="tx-body">
          <small>{label}</small>
          <b>{chosen ? <PartyName party={chosen} sup={sup} /> : extraLabel || "لسه ما اخترتش"}</b>
        </span>
        {/* After a search the focus comes back to where it started. */}
        <PlainButton
          variant="secondary"
          compact
          autoFocus={isOpen === false}
          onClick={() => setIsOpen(true)}
        >
          {chosen ? "تغيير" : "اختيار"}
        </PlainButton>
      </div>
      {warning}
    </div>
  );
}
