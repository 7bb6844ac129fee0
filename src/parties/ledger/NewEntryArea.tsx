import { type FocusEvent, useCallback, useRef, useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Section } from "../../core/forms/Section.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { PartyWarning } from "../../core/pickers/PartyWarning.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Along } from "../../core/records/change.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { partyBalance, trustLevel } from "../../core/values/balances.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatMoney, round2 } from "../../core/values/numbers.ts";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { type PartyDetails, withBlock } from "../details/partyDetails.ts";
import { ownerNeededText } from "../ownerNeededText.ts";
import { LedgerEntryForm } from "./LedgerEntryForm.tsx";
import type { NewEntry } from "./newEntry.ts";
import { PartyBlock } from "./PartyBlock.tsx";

interface NewEntryAreaProps {
  party: Party;
  boxes: readonly CashBox[];
  items: readonly StockItem[];
  onAdd: (entry: NewEntry, along: Along) => boolean;
  onEditParty: (details: PartyDetails) => boolean;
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
  const dock = useDock();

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
        label="حركة جديدة"
        heading
        data-noexp
        {...(isOpen && !isRisky && dock.props)}
        actions={
          isOpen &&
          !isRisky &&
          dock.isUnfolded && (
            <button type="button" className="tx-iconbtn" aria-label="إغلاق" onClick={dock.fold}>
              <Glyph n="dn" />
            </button>
          )
        }
      >
        {isOpen && !isRisky && !dock.isUnfolded && (
          <PlainButton wide className="tx-dock-open" aria-label="+ حركة جديدة">
            <Glyph n="plus" s={20} />
            حركة جديدة
          </PlainButton>
        )}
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
            onAdd={(...entry) => {
              const isStored = onAdd(entry, { done: savedText(party, entry[0]) });
              if (isStored && !isWide()) dock.fold();
              return isStored;
            }}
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

/** The form is empty again: the new balance proves that the entry is in the books. */
function savedText(party: Party, { db, cr }: LedgerEntry): string {
  const balance = round2(partyBalance(party) + db - cr);
  const sum = formatMoney(balance);
  if (balance === 0) return "اتسجلت الحركة. الرصيد بقى صفر.";
  return balance > 0
    ? `اتسجلت الحركة. الرصيد بقى ${sum} عليه.`
    : `اتسجلت الحركة. الرصيد بقى ${sum} له.`;
}

const isWide = () => matchMedia("(min-width: 1000px)").matches;

/**
 * The form lies at the foot of the account as one line, on a phone as one button, and unfolds with the focus. A wide
 * screen folds it again when the user turns elsewhere; on a phone that would happen whenever the keyboard goes.
 */
function useDock() {
  const [isUnfolded, setIsUnfolded] = useState(false);
  const folding = useRef<ReturnType<typeof setTimeout>>(undefined);
  const fold = useCallback(() => {
    setIsUnfolded(false);
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  }, []);
  useBackClose(isUnfolded && !isWide(), fold);
  const onFocus = () => {
    clearTimeout(folding.current);
    setIsUnfolded(true);
  };
  const onBlur = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (!isWide() || currentTarget.contains(relatedTarget)) return;
    // Later: what was clicked must not move away under the pointer.
    folding.current = setTimeout(() => setIsUnfolded(false), 400);
  };
  const className = classes("is-docked ac-noprint", isUnfolded && "is-unfolded");
  return { isUnfolded, fold, props: { className, onFocus, onBlur, tabIndex: -1 } };
}
