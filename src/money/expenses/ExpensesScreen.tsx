import { useMemo, useState } from "react";

import { FormBeside } from "../../core/forms/FormBeside.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { shownDate } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { dayNumber } from "../../core/values/recordDays.ts";
import { useToday } from "../../core/values/useToday.ts";
import { monthNames } from "../../core/values/vocabulary.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { CurrencySums } from "../CurrencySums.tsx";
import type { ChangeBoxes } from "../treasury/cashBoxes.ts";
import { ExpenseForm } from "./ExpenseForm.tsx";
import {
  expenseCategorySums,
  expensesOf,
  expenseSums,
  expenseYears,
  newestExpenses,
} from "./expenses.ts";

export interface ExpensesScreenProps {
  boxes: readonly CashBox[];
  onChange: ChangeBoxes;
}

const mostShown = 40;
const months = [
  { value: "all", label: "الكل" },
  ...monthNames.map((label, i) => ({ value: String(i + 1), label })),
];

/** What the business spends: an expense is an entry of a cash box that has a category. */
export function ExpensesScreen({ boxes, onChange }: ExpensesScreenProps) {
  const [month, setMonth] = useState("all");
  if (boxes.length === 0)
    return (
      <Group label="المصروفات" heading>
        <Callout
          tone="note"
          title='لسه ما فيش خزينة أو بنك. افتح "الخزينة والبنوك" وأضف واحدة الأول، وبعدها سجّل المصروفات من هنا.'
          actions={<SectionButton to="cash" compact />}
        />
      </Group>
    );
  return (
    <FormBeside
      label="المصروفات"
      button="سجّل مصروف"
      form={<ExpenseForm boxes={boxes} onChange={onChange} />}
    >
      <Summary boxes={boxes} month={month} onMonth={setMonth} />
    </FormBeside>
  );
}

interface SummaryProps extends Pick<ExpensesScreenProps, "boxes"> {
  month: string;
  onMonth: (month: string) => void;
}

function Summary({ boxes, month, onMonth }: SummaryProps) {
  useToday();
  const today = dayNumber(new Date());
  const { sums, years, categories, newest } = useMemo(() => {
    const expenses = expensesOf(boxes, today, Number(month));
    return {
      sums: expenseSums(expenses),
      // A month counts of every year, but whoever asks in January for January means the last one.
      years: month === "all" ? [] : expenseYears(expenses, today),
      categories: expenseCategorySums(expenses),
      newest: newestExpenses(expenses, mostShown),
    };
  }, [boxes, today, month]);
  const [latest] = years;
  const total = "إجمالي المصروفات";
  const monthName = monthNames[Number(month) - 1];
  return (
    <>
      {sums.size > 0 && (
        <Hero
          low
          label={latest ? `${total} · ${monthName} ${latest.year}` : total}
          value={<CurrencySums sums={latest?.sums ?? sums} />}
        />
      )}
      <Group label="ملخص المصروفات" heading>
        <SelectField label="الشهر" value={month} onChange={onMonth} options={months} />
        {sums.size === 0 && <Empty title="مفيش مصروفات مسجلة في الفترة دي." />}
        <Rows>
          {years.length > 1 && (
            <Row
              title={total}
              small={`${monthName} ${years.map(({ year }) => year).join(" + ")}`}
              end={<CurrencySums sums={sums} />}
            />
          )}
          {categories.map(({ category, sums: ofCategory }) => (
            <Row key={category} title={category} end={<CurrencySums sums={ofCategory} />} />
          ))}
        </Rows>
      </Group>
      {newest.length > 0 && (
        <Group label="آخر المصروفات" heading>
          <Rows>
            {newest.map(({ entry, box, category }) => (
              <Row
                key={`${box.id} ${entry.id}`}
                title={
                  <span data-nolang={entry.t === category ? undefined : "1"}>
                    <WholeNumbers text={entry.t} />
                  </span>
                }
                small={
                  <>
                    <Tag>{category}</Tag> <bdi className="tx-n">{shownDate(entry, new Date())}</bdi>
                    {" · "}
                    <span data-nolang="1">{box.name}</span>
                  </>
                }
                end={<Sum value={formatMoney(entry.out)} unit={currencySymbol(box.cur)} />}
              />
            ))}
          </Rows>
        </Group>
      )}
    </>
  );
}
