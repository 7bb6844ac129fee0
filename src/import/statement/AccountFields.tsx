import type { Party } from "../../core/records/party.ts";
import { currencyOptions } from "../../core/values/currencies.ts";
import { partiesNamedIn } from "../../core/values/textKeys.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { accountNamedIn } from "../namedAccount.ts";
import { Note } from "../Note.tsx";

/** Where a statement goes; it outlives the reading that proposed it. */
export interface ChosenAccount {
  /** As read or typed. */
  name: string;
  /** Party id, or "new". */
  id: string;
  /** Chosen by hand: a letter in the name changes it no more. */
  isChosen: boolean;
  /** Of a new account: its currency, and whether it is a supplier's. */
  cur: string;
  sup: boolean;
  /** Leaves out what the account holds already. */
  skip: boolean;
}

/** The account that a name means, unless the user chose one. */
export const withName = (
  account: ChosenAccount,
  name: string,
  parties: readonly Party[],
): ChosenAccount => ({
  ...account,
  name,
  id: account.isChosen ? account.id : accountNamedIn(name, parties).id,
});

const offered = 6;

function offeredParties({ name, id }: ChosenAccount, parties: readonly Party[]): Party[] {
  const named = name.trim() ? partiesNamedIn(name, parties).map(({ party }) => party) : parties;
  const first = named.slice(0, offered);
  const chosen = parties.find((party) => party.id === id);
  return chosen && !first.includes(chosen) ? [chosen, ...first.slice(1)] : first;
}

interface AccountFieldsProps {
  parties: readonly Party[];
  account: ChosenAccount;
  onChange: (account: ChosenAccount) => void;
}

export function AccountFields({ parties, account, onChange }: AccountFieldsProps) {
  const named = accountNamedIn(account.name, parties);
  const isNear = !account.isChosen && named.id === account.id && !named.isClear;
  return (
    <>
      <TextField
        label="اسم العميل"
        value={account.name}
        onChange={(name) => onChange(withName(account, name, parties))}
      />
      <ChoiceRow
        label="الحساب"
        value={account.id}
        onChange={(id) => onChange({ ...account, id, isChosen: true })}
        options={[
          { value: "new", label: "حساب جديد" },
          ...offeredParties(account, parties).map(({ id, name }) => ({
            value: id,
            label: (
              <span>
                {"إضافة على: "}
                <bdi data-nolang="1">{name}</bdi>
              </span>
            ),
          })),
        ]}
      />
      {isNear && <Note isWarning>الاسم قريب من اسم الحساب ده بس. اتأكد إنه هو.</Note>}
      {account.id === "new" && (
        <>
          <ChoiceRow
            label="عملة الحساب"
            value={account.cur}
            onChange={(cur) => onChange({ ...account, cur })}
            options={currencyOptions}
          />
          <ChoiceRow
            label="نوع الحساب"
            value={account.sup ? "s" : "c"}
            onChange={(kind) => onChange({ ...account, sup: kind === "s" })}
            options={[
              { value: "c", label: "عميل" },
              { value: "s", label: "مورد" },
            ]}
          />
        </>
      )}
    </>
  );
}
