import { useState } from "react";

import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { shownDate } from "../../core/values/dates.ts";
import { withPlus } from "../../core/values/numbers.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { BoxSum } from "./BoxSum.tsx";
import { currencyTotals } from "./cashBoxes.ts";

interface AllBoxesProps {
  boxes: readonly CashBox[];
  onChoose: (id: string) => void;
  onClose: () => void;
}

/** All boxes side by side with their last movements; only to look at. */
export function AllBoxes({ boxes, onChoose, onClose }: AllBoxesProps) {
  const [search, setSearch] = useState("");
  const words = normalizeForSearch(search).split(" ");
  const found = boxes.filter(({ name }) => {
    const key = normalizeForSearch(name);
    return words.every((word) => key.includes(word));
  });
  const totals = currencyTotals(boxes);
  return (
    <>
      <Group
        label="كل الخزائن"
        heading="كل الخزائن والحسابات في مكان واحد"
        actions={
          <PlainButton variant="ghost" onClick={onClose}>
            رجوع للخزينة
          </PlainButton>
        }
      >
        <p>
          عرض بس: بيجمع أرصدة كل الخزائن وحسابات البنوك والمحافظ. مفيش حاجة اتنقلت ولا اتغيّرت، وكل
          عملة لوحدها من غير تحويل.
        </p>
        {boxes.length === 0 && <p>مفيش حسابات لسه. أنشئ الخزينة من شاشة الخزينة.</p>}
        {totals.length > 0 && (
          <Figures
            items={totals.map(({ cur, count, total }) => ({
              label: `إجمالي ${currencyName(cur)} (${count} حساب)`,
              value: <BoxSum amount={total} />,
              unit: currencySymbol(cur),
            }))}
          />
        )}
        {boxes.length > 4 && (
          <TextField
            label="بحث في الحسابات"
            type="search"
            placeholder="اكتب اسم الحساب"
            value={search}
            onChange={setSearch}
          />
        )}
      </Group>
      {totals.map(({ cur }) => {
        const ofCurrency = found.filter((box) => box.cur === cur);
        return (
          ofCurrency.length > 0 && (
            <Group key={cur} label={currencyName(cur)} heading>
              {ofCurrency.map((box) => (
                <BoxCard key={box.id} box={box} onChoose={onChoose} />
              ))}
            </Group>
          )
        );
      })}
    </>
  );
}

const BoxCard = ({ box, onChoose }: { box: CashBox } & Pick<AllBoxesProps, "onChoose">) => (
  <div className="tx-account">
    <Rows>
      <Row
        title={<span data-nolang="1">{box.name}</span>}
        small={
          <>
            <span>{box.ty === "bank" || box.ty === "wallet" ? "بنك / محفظة" : "خزينة"}</span>
            {`، ${box.e.length} حركة`}
          </>
        }
        end={<BoxSum amount={cashBalance(box)} unit={currencySymbol(box.cur)} />}
        onClick={() => onChoose(box.id)}
      />
    </Rows>
    {box.e.length === 0 && <small>مفيش حركات لسه.</small>}
    <ul>
      {box.e
        .slice(-4)
        .reverse()
        .map((entry) => (
          <LastEntry key={entry.id} entry={entry} />
        ))}
    </ul>
  </div>
);

const LastEntry = ({ entry }: { entry: CashEntry }) => (
  <li>
    <span data-nolang="1">
      <bdi className="tx-n">{shownDate(entry, new Date())}</bdi> · {entry.t}
    </span>
    <Sum value={withPlus(entry.inn - entry.out)} />
  </li>
);
