import { Button } from "../../core/forms/Button.tsx";
import type { BankAccount } from "../../core/records/exportInvoice.ts";
import { newId } from "../../core/values/ids.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { ExportInvoiceScreenProps } from "./ExportInvoiceScreen.tsx";

interface BankFieldsProps extends Pick<ExportInvoiceScreenProps, "store" | "onChange" | "onMsg"> {
  bank: BankAccount | null;
  onBank: (bank: BankAccount | null) => void;
}

const emptyAccount: BankAccount = { id: "", l: "", iban: "", an: "", no: "", bk: "", sw: "" };
const fields = [
  ["iban", "IBAN"],
  ["an", "Account Name"],
  ["no", "Account Number"],
  ["bk", "Bank Name"],
  ["sw", "SWIFT CODE"],
] as const;

/** The account to pay into, typed or taken from the saved ones. */
export function BankFields({ bank, onBank, store, onChange, onMsg }: BankFieldsProps) {
  const account = bank ?? emptyAccount;
  const isSame = ({ iban, no, bk }: BankAccount) =>
    iban === account.iban && no === account.no && bk === account.bk;
  const keep = () => {
    const { iban, no, bk, an } = account;
    if (!iban.trim() && !no.trim()) return onMsg("اكتب رقم الحساب أو IBAN الأول.");
    if (store.banks.some(isSame)) return onMsg("محفوظ قبل كده.");
    const template = { ...account, id: newId("xb"), l: bk || an || iban };
    return onChange((now) => ({ ...now, banks: [...now.banks, template] }), {
      done: "اتحفظ كقالب بنكي على جهازك بس.",
      forMs: 3000,
    });
  };
  return (
    <Group label="Bank Account (الحساب البنكي)" heading>
      {store.banks.length > 0 && (
        <Chips
          label="Bank Account (الحساب البنكي)"
          value={(bank && store.banks.find(isSame)?.id) ?? ""}
          onChange={(id) => onBank(store.banks.find((other) => other.id === id) ?? null)}
          options={store.banks.map(({ id, l, bk, an }) => ({
            value: id,
            label: <span data-nolang="1">{l || bk || an}</span>,
          }))}
        />
      )}
      <div className="tx-stack" dir="ltr" data-nolang="1">
        {fields.map(([field, label]) => (
          <TextField
            key={field}
            label={label}
            value={account[field]}
            onChange={(text) => onBank({ ...account, [field]: text })}
          />
        ))}
      </div>
      <div className="tx-actions">
        <Button variant="ghost" onClick={keep}>
          حفظ كقالب بنكي
        </Button>
        {bank && (
          <Button variant="ghost" onClick={() => onBank(null)}>
            شيل الحساب البنكي من الفاتورة
          </Button>
        )}
      </div>
    </Group>
  );
}
