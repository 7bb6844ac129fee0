import { memo, useState } from "react";

import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { ImportRow } from "../../core/records/imports.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import { currencyOptions, currencySymbol } from "../../core/values/currencies.ts";
import { formatCount, formatMoney, formatQuantity } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { netOf } from "../balanceCheck.ts";
import { CurrencyWarning } from "../CurrencyWarning.tsx";
import { DoubtNote, Note } from "../Note.tsx";
import { ReadingMessage } from "../ReadingMessage.tsx";
import { type GroupCheck, groupName, targetOf } from "./groupCheck.ts";
import { moreText } from "./groupDoubts.ts";
import type { Accounts, GroupChange, PreviewGroup } from "./previewGroup.ts";
import { withTarget } from "./previewGroups.ts";

interface PreviewCardProps {
  group: PreviewGroup;
  check: GroupCheck;
  accounts: Accounts;
  whs: readonly Warehouse[];
  isOpen: boolean;
  /** Both keep their identity, so that a letter draws one card. */
  onChange: (key: string, change: GroupChange) => void;
  onOpen: (key: string) => void;
}

/** One account that will be made or filled. */
export const PreviewCard = memo(function PreviewCard(props: PreviewCardProps) {
  const { group, check, accounts, whs, isOpen, onChange, onOpen } = props;
  const [isMoving, setIsMoving] = useState(false);
  const { key, kind, use, fl, info } = group;
  const change = (fields: Partial<PreviewGroup>) => onChange(key, (now) => ({ ...now, ...fields }));
  const target = targetOf(group, accounts);
  const isNew = kind !== "stk" && !target;
  const name = groupName(group, accounts);
  const isOwnName = kind !== "stk" && name !== "";
  return (
    <article className={classes("tx-offer", !use && "is-off")}>
      <label className="tx-offer-name">
        <input type="checkbox" checked={use} onChange={() => change({ use: !use })} />
        <span>
          <b data-nolang={isOwnName ? "1" : undefined}>{name || "من غير اسم"}</b>
          <small>
            <bdi dir="auto" data-nolang="1">
              {fl[0]}
            </bdi>
          </small>
        </span>
        <KindTag group={group} isNew={isNew} />
      </label>
      <CardFigures group={group} check={check} accounts={accounts} />
      <CardNotes group={group} check={check} accounts={accounts} />
      {group.isCurrencyRead && <CurrencyWarning read={group.cur} party={target} />}
      {isNew && (
        <div className="tx-fields">
          <TextField
            label={kind === "cash" ? "اسم الخزينة" : "اسم الحساب"}
            value={group.name}
            onChange={(text) => change({ name: text })}
          />
          <SelectField
            label="عملة الحساب"
            value={group.cur}
            onChange={(cur) => change({ cur })}
            options={currencyOptions}
          />
          {kind === "led" && (
            <Segments
              label="نوع الحساب"
              value={group.sup ? "s" : "c"}
              onChange={(side) => change({ sup: side === "s" })}
              options={[
                { value: "c", label: "عميل" },
                { value: "s", label: "مورد" },
              ]}
            />
          )}
        </div>
      )}
      {isMoving && (
        <TargetChoice
          group={group}
          accounts={accounts}
          whs={whs}
          onChoose={(pid) => {
            onChange(key, (now, all) => withTarget(now, pid, accounts, all));
            setIsMoving(false);
          }}
        />
      )}
      {info && <CardInfo text={info} />}
      {isOpen && <FoundRows group={group} onRows={(rows) => change({ rows })} />}
      <div className="tx-actions">
        <PlainButton variant="ghost" compact aria-expanded={isOpen} onClick={() => onOpen(key)}>
          {isOpen ? "إخفاء الصفوف" : "عرض الصفوف"}
        </PlainButton>
        <PlainButton
          variant="ghost"
          compact
          aria-expanded={isMoving}
          onClick={() => setIsMoving(!isMoving)}
        >
          {kind === "stk" ? "غيّر المخزن" : "غيّر الحساب"}
        </PlainButton>
      </div>
    </article>
  );
});

function KindTag({ group: { kind, rows }, isNew }: { group: PreviewGroup; isNew: boolean }) {
  if (kind === "stk")
    return (
      <Tag tone="wait">
        <span>مخزن</span>
        {" · "}
        <span>{`${formatCount(rows.length)} صنف`}</span>
      </Tag>
    );
  return (
    <Tag tone={isNew ? "info" : "in"}>
      {kind === "cash" && "خزينة · "}
      <span>{isNew ? "حساب جديد" : "حساب موجود"}</span>
    </Tag>
  );
}

interface CardProps {
  group: PreviewGroup;
  check: GroupCheck;
  accounts: Accounts;
}

function CardFigures({ group, check, accounts }: CardProps) {
  const { fresh, net, inn, out } = check;
  const unit = currencySymbol(targetOf(group, accounts)?.cur ?? group.cur);
  const count = formatCount(fresh.length);
  const money = (amount: number) => (
    <b>
      <Sum value={formatMoney(amount)} unit={unit} />
    </b>
  );
  return (
    <div className="tx-offer-figures">
      <span>
        <b>{count}</b> <span>{group.kind === "stk" ? "صنف" : "حركة"}</span>
      </span>
      {group.kind === "led" && (
        <span>
          {"الصافي "}
          {money(net)} <span>{net > 0 ? "عليه" : net < 0 ? "له" : ""}</span>
        </span>
      )}
      {group.kind === "cash" && (
        <>
          <span>
            {"وارد "}
            {money(inn)}
          </span>
          <span>
            {"منصرف "}
            {money(out)}
          </span>
        </>
      )}
      {group.kind === "stk" && (
        <span className="tx-soft">الأصناف الموجودة بنفس الاسم بيتضاف لها رصيد، والجديدة بتتعمل</span>
      )}
    </div>
  );
}

/** What was left out, and what wants a look. */
function CardNotes({ group, check, accounts }: CardProps) {
  const { known, repeated, mismatches, doubt } = check;
  const { from, warnings, opening } = group;
  const dup = group.dup + repeated;
  const target = targetOf(group, accounts);
  return (
    <>
      {from > 1 && <Note>{`من ${formatCount(from)} ملف`}</Note>}
      {dup > 0 && <Note>{`${formatCount(dup)} مكررة بين الملفات اتشالت`}</Note>}
      {known > 0 && <Note>{`${formatCount(known)} موجودة قبل كده اتشالت`}</Note>}
      {opening && target && doubt && (
        <Note>
          {"رصيد سابق "}
          <Sum value={formatMoney(netOf(opening, group.kind))} unit={currencySymbol(target.cur)} />
          {" ما اتضافش، لأن الحساب موجود قبل كده"}
        </Note>
      )}
      {group.doubtful && group.doubtful === group.pid && (
        <Note isWarning>الاسم قريب من اسم الحساب ده بس. لو مش هو، دوس «غيّر الحساب».</Note>
      )}
      {doubt && <DoubtNote doubt={doubt} />}
      {warnings
        .filter(({ text }) => !doubt || (text !== moreText && text !== doubt.text))
        .map((one) => (
          <DoubtNote key={one.text} doubt={one} />
        ))}
      {mismatches > 0 && (
        <Note isWarning>{`${formatCount(mismatches)} صف رصيده مش مطابق للي في الملف. راجعه.`}</Note>
      )}
    </>
  );
}

const CardInfo = ({ text }: { text: string }) => (
  <div className={text.startsWith("⚠") ? "tx-offer-info is-warn" : "tx-offer-info"}>
    <ReadingMessage text={text} />
  </div>
);

const shownRows = 40;

function FoundRows({
  group: { kind, rows },
  onRows,
}: {
  group: PreviewGroup;
  onRows: (rows: ImportRow[]) => void;
}) {
  const hidden = rows.length - shownRows;
  return (
    <ul className="tx-found">
      {rows.slice(0, shownRows).map((row, index) => (
        <li key={index}>
          <bdi className="tx-n">{row.d}</bdi>
          <span data-nolang="1">{row.t}</span>
          <RowAmounts row={row} kind={kind} />
          <button
            type="button"
            className="tx-import-x"
            aria-label="حذف الصف"
            onClick={() => onRows(rows.filter((other) => other !== row))}
          >
            ×
          </button>
        </li>
      ))}
      {hidden > 0 && <li className="is-more">{`وغيرهم ${formatCount(hidden)} صف.`}</li>}
    </ul>
  );
}

function RowAmounts({ row, kind }: { row: ImportRow; kind: PreviewGroup["kind"] }) {
  if (kind === "stk")
    return (
      <b>
        <bdi className="tx-n">{formatQuantity(row.qi)}</bdi> <span data-nolang="1">{row.u}</span>
      </b>
    );
  const [plus, minus] = kind === "cash" ? [row.qi, row.qo] : [row.db, row.cr];
  return (
    <b>
      {plus !== 0 && <bdi className="tx-n">{`${plus < 0 ? "-" : "+"}${formatMoney(plus)}`}</bdi>}{" "}
      {minus !== 0 && (
        <bdi className="tx-n tx-is-in">{`${minus < 0 ? "+" : "-"}${formatMoney(minus)}`}</bdi>
      )}
    </b>
  );
}

interface TargetChoiceProps extends Omit<CardProps, "check"> {
  whs: readonly Warehouse[];
  onChoose: (pid: string) => void;
}

function TargetChoice({ group: { kind, pid }, accounts, whs, onChoose }: TargetChoiceProps) {
  const newAccount = { value: "new", label: kind === "cash" ? "خزينة جديدة" : "حساب جديد" };
  if (kind === "led")
    return (
      <PartyPicker
        label="الحساب"
        parties={accounts.parties}
        value={pid}
        onChange={onChoose}
        pre={[newAccount]}
      />
    );
  const known = (kind === "cash" ? accounts.boxes : whs).map(({ id, name }) => ({
    value: id,
    label: name,
    isName: true,
  }));
  const value = findRecord(kind === "cash" ? accounts.boxes : whs, pid) ? pid : "new";
  return (
    <SelectField
      label={kind === "cash" ? "الخزينة" : "المخزن"}
      value={value}
      onChange={onChoose}
      options={kind === "cash" ? [newAccount, ...known] : known}
    />
  );
}
