import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Section } from "../../core/forms/Section.tsx";
import { PartyWarning } from "../../core/pickers/PartyWarning.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { trustLevel } from "../../core/values/balances.ts";
import { todayShort } from "../../core/values/dates.ts";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { type PartyDetails, withBlock } from "../details/partyDetails.ts";
import { ownerNeededText } from "../ownerNeededText.ts";
import { LedgerEntryForm, type LedgerEntryFormProps } from "./LedgerEntryForm.tsx";
import { PartyBlock } from "./PartyBlock.tsx";

export const newEntryId = "tx-new-entry";

interface NewEntryAreaProps {
  party: Party;
  boxes: readonly CashBox[];
  items: readonly StockItem[];
  onAdd: LedgerEntryFormProps["onAdd"];
  onEditParty: (details: PartyDetails) => string;
}

/** The next entry, behind the block and the warning that stand on the account. */
export function NewEntryArea({ party, boxes, items, onAdd, onEditParty }: NewEntryAreaProps) {
  /** The party for which the user went past its block or warning. */
  const [passedId, setPassedId] = useState("");
  const level = trustLevel(party);
  const isRisky = level === "r" || level === "y";
  const isPassed = passedId === party.id;
  const isOwner = hasRight("del");
  const isOpen = party.blk ? isPassed && isOwner : !isRisky || isPassed;

  const blockSwitch = (
    <PartyBlock
      key={party.id}
      isBlocked={party.blk === true}
      onChange={(blk) => onEditParty(withBlock(party, blk, todayShort()))}
    />
  );
  return (
    <>
      <Section
        id={newEntryId}
        label="حركة جديدة"
        heading
        className={classes(isOpen && !isRisky && "is-docked")}
      >
        {isRisky && <PartyWarning c={party} />}
        {party.blk && blockSwitch}
        {isOpen && (
          <LedgerEntryForm
            partyId={party.id}
            cur={party.cur}
            supplier={party.k === "s"}
            phone={party.ph ?? ""}
            boxes={boxes}
            items={items}
            onAdd={onAdd}
          />
        )}
        {!isOpen && party.blk && !isOwner && <p>{ownerNeededText}</p>}
        {!isOpen && (!party.blk || isOwner) && (
          <PlainButton variant="secondary" wide onClick={() => setPassedId(party.id)}>
            {party.blk
              ? "تجاوز الحظر لمرة (بصلاحية صاحب النشاط)"
              : "قرأت التحذير وعايز أكمل حركة جديدة"}
          </PlainButton>
        )}
      </Section>
      {!party.blk && blockSwitch}
    </>
  );
}
