import { type ReactNode, useContext, useState } from "react";

import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { SectionWay } from "../../core/navigation/SectionWay.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import type { ChangeBoxes } from "./cashBoxes.ts";
import { CashStatement } from "./CashStatement.tsx";
import { MovementReport } from "./MovementReport.tsx";
import { TreasuryOverview } from "./TreasuryOverview.tsx";

interface TreasuryHubProps {
  boxes: readonly CashBox[];
  onChange: ChangeBoxes;
  onNew: (box: CashBox) => boolean;
  start: TreasuryTab;
  /** The user may open, change and delete boxes. */
  canAcc: boolean;
  /** The vouchers; absent for a user who may not write them. */
  vouchers?: ReactNode;
  /** Sets the kind with which the vouchers open. */
  onVoucherKind: (kind: "rcpt" | "pay") => void;
  accounts: ReactNode;
  reconciliation?: ReactNode;
}

export type TreasuryTab = "ov" | "sh" | "vch" | "mov" | "acc" | "rec";

/** All the money of the business, from the total down to one entry. */
export function TreasuryHub(props: TreasuryHubProps) {
  const { boxes, onChange, onNew, start, canAcc, onVoucherKind } = props;
  const { vouchers, accounts, reconciliation } = props;
  const [asked, setAsked] = useState(start);
  // A voucher that finds no box leads to the treasury, which is open already: to where a box is made.
  const outerWay = useContext(SectionWay);
  const wayTo = (id: SectionId) =>
    id === "cash" ? (canAcc ? () => setAsked("ov") : undefined) : outerWay(id);
  const openVoucher = (kind: "rcpt" | "pay") => {
    onVoucherKind(kind);
    setAsked("vch");
  };
  const overview = (
    <TreasuryOverview
      boxes={boxes}
      onNew={canAcc ? onNew : undefined}
      onVoucher={vouchers ? openVoucher : undefined}
    />
  );
  const rows: { value: TreasuryTab; label: string; content: ReactNode }[] = [
    { value: "ov", label: "نظرة عامة", content: overview },
    {
      value: "sh",
      label: "كشف الخزينة",
      content: <CashStatement boxes={boxes} onChange={onChange} onNew={() => setAsked("ov")} />,
    },
    { value: "vch", label: "السندات", content: vouchers },
    { value: "mov", label: "الحركات", content: <MovementReport boxes={boxes} /> },
    { value: "acc", label: "الحسابات والتحويلات", content: canAcc && accounts },
    { value: "rec", label: "مطابقة", content: reconciliation },
  ];
  const tabs = rows.filter(({ content }) => Boolean(content));
  const open = tabs.find(({ value }) => value === asked);
  return (
    <>
      <Tabs label="الخزينة" tabs={tabs} value={open?.value ?? "ov"} onChange={setAsked} />
      <SectionWay value={wayTo}>{open?.content ?? overview}</SectionWay>
    </>
  );
}
