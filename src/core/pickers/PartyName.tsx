import { keepsLanguage, type Party } from "../records/party.ts";
import { trustLevel } from "../values/balances.ts";

/** How a supplier is told from a customer where both stand in one list. */
export type SupplierMark = keyof typeof marks;

const marks = {
  prefix: { before: "مورد: ", supplier: "", customer: "" },
  suffix: { before: "", supplier: " (مورد)", customer: "" },
  suffix2: { before: "", supplier: " (مورد)", customer: " (عميل)" },
};

interface PartyNameProps {
  party: Party;
  sup?: SupplierMark | undefined;
  /** Puts ⚠ or ✓ before the name of a classified party. */
  marked?: boolean | undefined;
}

export function PartyName({ party, sup = "prefix", marked }: PartyNameProps) {
  const { before, supplier, customer } = marks[sup];
  const isSupplier = party.k === "s";
  return (
    <>
      {marked && trustMark(party)}
      {isSupplier && before}
      <span data-nolang={keepsLanguage(party)}>{party.name}</span>
      {isSupplier ? supplier : customer}
    </>
  );
}

function trustMark(party: Party): string {
  const level = trustLevel(party);
  if (!level) return "";
  return level === "w" ? "✓ " : "⚠ ";
}
