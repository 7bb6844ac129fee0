import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { Answer } from "../../core/records/change.ts";
import type { ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatCount, formatMoney, round2, sumBy } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { balanceMismatches } from "../balanceCheck.ts";
import { CurrencyWarning } from "../CurrencyWarning.tsx";
import { accountKeys, knownRows } from "../knownRows.ts";
import { DoubtNote, Note } from "../Note.tsx";
import { statementDoubt } from "../ownName.ts";
import { withPlainSides } from "../plainSides.ts";
import { ReadingMessage } from "../ReadingMessage.tsx";
import { changedDoubt, otherYearDoubt } from "../repeatDoubts.ts";
import { AccountFields, type ChosenAccount } from "./AccountFields.tsx";
import type { StatementReading } from "./readStatement.ts";
import {
  hasUnclearAmount,
  type MarkedRow,
  markRow,
  type ReviewRow,
  toReviewRows,
} from "./reviewRows.ts";
import { RowCard } from "./RowCard.tsx";

/** An existing account, or the one to open. */
export type StatementTarget = { id: string } | { name: string; cur: string; sup: boolean };

interface StatementReviewProps {
  /** Mount it afresh for another reading. */
  reading: StatementReading;
  /** Place of the shown sheet. */
  sheet: number;
  onSheet: (place: number) => void;
  parties: readonly Party[];
  /** Name of our own business. */
  business: string;
  account: ChosenAccount;
  onAccount: (account: ChosenAccount) => void;
  onConfirm: (target: StatementTarget, rows: readonly ImportRow[]) => Answer;
}

const side = (balance: number) => (balance > 0 ? "عليه" : balance < 0 ? "له" : "");

/** Every row of a statement, to be corrected before anything is written. */
export function StatementReview(props: StatementReviewProps) {
  const { reading, sheet, onSheet, parties, business, account, onAccount, onConfirm } = props;
  const [rows, setRows] = useState(() => toReviewRows(reading.rows));
  const [refusal, setRefusal] = useState("");
  const review = useRef<HTMLElement>(null);
  useEffect(() => {
    review.current?.scrollIntoView({ behavior: "smooth" });
  }, []);
  const changeRow = useCallback(
    (key: number, change: (row: ReviewRow) => ReviewRow | undefined) =>
      setRows((now) => now.flatMap((row) => (row.key === key ? (change(row) ?? []) : row))),
    [],
  );
  const card = useCallback(
    (marked: MarkedRow) => <RowCard key={marked.row.key} marked={marked} onChange={changeRow} />,
    [changeRow],
  );

  // A statement may say nothing but what stood before.
  const isEmpty = rows.length === 0 && !reading.opening;
  const party = findRecord(parties, account.id);
  const doubt = statementDoubt(reading, business, !party);
  const opening = party ? undefined : reading.opening;
  const known = useMemo(() => knownRows(rows, party && accountKeys(party)), [rows, party]);
  const mismatches = useMemo(
    () => balanceMismatches(rows, reading.opening),
    [rows, reading.opening],
  );
  const isSkipped = (row: ReviewRow) => account.skip && known.has(row);
  const marked = rows.map((row) => markRow(row, isSkipped(row), mismatches.has(row)));
  const left = rows.filter((row) => !isSkipped(row));
  const doubled = party && otherYearDoubt(rows.filter(isSkipped), accountKeys(party));
  // Of the file as it was read: a letter in a row doesn't go through the account.
  const changed = useMemo(
    () => party && changedDoubt(reading.rows, party, "led", reading.opening),
    [reading, party],
  );
  const added: ImportRow[] = opening ? [opening, ...left] : left;

  const cur = party?.cur ?? account.cur;
  const netOf = (list: readonly ImportRow[]) =>
    sumBy(list.map(withPlainSides), ({ db, cr }) => db - cr);
  const after = round2((party ? partyBalance(party) : 0) + netOf(added));
  const money = (amount: number) => <Sum value={formatMoney(amount)} unit={currencySymbol(cur)} />;
  const isUnreadable = rows.some(hasUnclearAmount);
  const name = account.name.trim();
  /** What the button waits for. */
  const missing =
    (isUnreadable && "صلّح الرقم اللي مش واضح") || (!party && !name && "اكتب اسم العميل");
  const confirm = () => {
    const target = party ? { id: party.id } : { name, cur: account.cur, sup: account.sup };
    const answer = onConfirm(target, added);
    if (!answer.ok) setRefusal(answer.reason);
  };

  return (
    <Section ref={review} className="tx-scroll-to" label="المراجعة قبل التسجيل" heading>
      {reading.sheets.length > 1 && (
        <ChoiceRow
          label="الورقة"
          value={String(sheet)}
          onChange={(place) => onSheet(Number(place))}
          options={reading.sheets.map((one, place) => ({
            value: String(place),
            label: <span data-nolang="1">{one.name}</span>,
          }))}
        />
      )}
      {isEmpty && (
        <Callout
          title="ما لقيتش حركات"
          actions={
            <SectionButton to="impb" compact>
              قايمة أصناف أو حركة خزينة؟ افتحها من «دفعة ملفات»
            </SectionButton>
          }
        >
          الأعمدة المتوقعة: التاريخ، البيان، وارد، صادر، السعر، مدين، دائن (والرصيد اختياري). اتأكد
          إن الشيت فيه صف عناوين بالأسماء دي.
        </Callout>
      )}
      {reading.notes.length > 0 && (
        <Callout title="ملاحظة من القراءة">
          <ReadingMessage text={reading.notes.join("\n")} />
        </Callout>
      )}
      {doubt && <DoubtNote doubt={doubt} />}
      {!isEmpty && (
        <>
          <AccountFields parties={parties} account={account} onChange={onAccount} />
          <CurrencyWarning read={reading.currency} party={party} />
          {party && reading.opening && (
            <Note>
              {"رصيد سابق "}
              {money(reading.opening.db - reading.opening.cr)}
              {" ما اتضافش، لأن الحساب موجود قبل كده"}
            </Note>
          )}
          <dl className="tx-import-sums">
            <Fact label="عدد الحركات المقروءة">{formatCount(rows.length)}</Fact>
            <Fact label="إجمالي مدين / دائن">
              <bdi className="tx-n">
                {formatMoney(sumBy(rows, ({ db }) => db))}
                {" / "}
                {formatMoney(sumBy(rows, ({ cr }) => cr))}
              </bdi>{" "}
              <span className="tx-cur">{currencySymbol(cur)}</span>
            </Fact>
            {opening && (
              <Fact label="رصيد سابق">
                {money(opening.db - opening.cr)} <span>{side(opening.db - opening.cr)}</span>
              </Fact>
            )}
            {party && (
              <Fact
                label={
                  <>
                    {"رصيد "}
                    <bdi data-nolang="1">{party.name}</bdi>
                    {" الحالي"}
                  </>
                }
              >
                {money(partyBalance(party))} <span>{side(partyBalance(party))}</span>
              </Fact>
            )}
            <Fact label={party ? "الرصيد بعد الإضافة" : "رصيد الحساب الجديد"} isMain>
              {money(after)} <span>{side(after)}</span>
            </Fact>
          </dl>
          {mismatches.size > 0 && (
            <Callout title={`فيه ${formatCount(mismatches.size)} صف رصيده مش مطابق`}>
              الصفوف الملوّنة بالأحمر رصيدها المقروء بيختلف عن الحساب التراكمي. راجعها قبل التأكيد:
              ممكن رقم اتقرأ غلط أو صف ناقص.
            </Callout>
          )}
          {mismatches.size === 0 && rows.some(({ bal }) => bal !== undefined) && (
            <Note isGood>الأرصدة المقروءة مطابقة للحساب التراكمي.</Note>
          )}
          {party && known.size > 0 && (
            <Switch
              label={
                <>
                  {`تخطي ${formatCount(known.size)} حركة متكررة (موجودة فعلا في حساب `}
                  <bdi data-nolang="1">{party.name}</bdi>)
                </>
              }
              checked={account.skip}
              onChange={(skip) => onAccount({ ...account, skip })}
            />
          )}
          {doubled && <DoubtNote doubt={doubled} />}
          {changed && changed.text !== doubt?.text && <DoubtNote doubt={changed} />}
          <LongList items={marked} render={card} waits />
          {refusal && (
            <Callout title="مشكلة" alert>
              {refusal}
            </Callout>
          )}
          <Note>
            بعد التأكيد مفيش تراجع عن الكشف كله مرة واحدة. لو عايز تقدر تتراجع، دخّله من استيراد دفعة
            ملفات.
          </Note>
          <div className="tx-paybar">
            <Button wide disabled={added.length === 0 || Boolean(missing)} onClick={confirm}>
              {missing ||
                (party ? (
                  <>
                    {`إضافة ${formatCount(added.length)} حركة على حساب `}
                    <bdi data-nolang="1">{party.name}</bdi>
                  </>
                ) : (
                  `إنشاء حساب جديد بـ ${formatCount(added.length)} حركة`
                ))}
            </Button>
          </div>
        </>
      )}
    </Section>
  );
}

interface FactProps {
  label: ReactNode;
  children: ReactNode;
  isMain?: boolean;
}

const Fact = ({ label, children, isMain }: FactProps) => (
  <div className={isMain ? "is-main" : undefined}>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </div>
);
