import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { Document } from "../../core/records/document.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { formatCount, formatMoney } from "../../core/values/numbers.ts";
import { periodPresets } from "../../core/values/periods.ts";
import { uniqueValues } from "../../core/values/textKeys.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Row } from "../../kit/Row.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Table } from "../../kit/Table.tsx";
import { useRowCount } from "../../kit/useRowCount.ts";
import { documentKindRule } from "./documentKinds.ts";
import {
  type DocumentFilters,
  documentListTotals,
  filterDocuments,
  openAmount,
  statusFilters,
} from "./documentList.ts";
import { symbolOf } from "./documentSums.ts";

interface DocumentListProps {
  documents: readonly Document[];
  filters: DocumentFilters;
  onFilter: (filters: DocumentFilters) => void;
  /** Only vouchers are listed: they have no payment status. */
  vouchersOnly: boolean;
  onOpen: (document: Document) => void;
}

const shownAtFirst = 100;
/** Some seconds of a cheap phone, when the list is printed or exported. */
const atMost = 5000;
const ownPeriod = "فترة تانية";
const statusOptions = Object.entries(statusFilters).map(([value, label]) => ({
  value: value as DocumentFilters["status"],
  label,
}));

export function DocumentList(props: DocumentListProps) {
  const { documents, filters, onFilter, vouchersOnly, onOpen } = props;
  const [most, setMost] = useRowCount(shownAtFirst, atMost);
  const [isOwnPeriod, setIsOwnPeriod] = useState(false);
  const found = useMemo(() => filterDocuments(documents, filters), [documents, filters]);
  const currencies = useMemo(() => uniqueValues(documents.map(({ cur }) => cur)), [documents]);
  const render = useMemo(
    () => (document: Document) => (
      <DocumentRow key={document.id} document={document} onOpen={onOpen} />
    ),
    [onOpen],
  );
  const set = (fields: Partial<DocumentFilters>) => {
    setMost(shownAtFirst);
    onFilter({ ...filters, ...fields });
  };
  const { from, to } = filters;
  const preset = periodPresets.find(({ period: days }) => {
    const known = days();
    return known.from === from && known.to === to;
  });
  const period = (!isOwnPeriod && preset?.label) || ownPeriod;
  if (documents.length === 0)
    return <Empty icon={<NavIcon n="docs" />} title="لسه مفيش فواتير أو سندات." />;

  const hidden = found.length - most;
  return (
    <>
      <ListTotals documents={found} />
      <Group label={vouchersOnly ? "السندات" : "كل المستندات"} heading>
        {!vouchersOnly && (
          <Chips
            label="الحالة"
            value={filters.status}
            onChange={(status) => set({ status })}
            options={statusOptions}
          />
        )}
        <Chips
          label="الفترة"
          value={period}
          onChange={(wanted) => {
            setIsOwnPeriod(wanted === ownPeriod);
            const preset = periodPresets.find(({ label }) => label === wanted);
            if (preset) set(preset.period());
          }}
          options={[...periodPresets.map(({ label }) => label), ownPeriod].map((label) => ({
            value: label,
            label,
          }))}
        />
        <div className="tx-fields is-pair">
          {period === ownPeriod && (
            <>
              <DateField label="من تاريخ" value={filters.from} onChange={(from) => set({ from })} />
              <DateField label="إلى تاريخ" value={filters.to} onChange={(to) => set({ to })} />
            </>
          )}
          {currencies.length > 1 && (
            <SelectField
              label="العملة"
              value={filters.cur}
              onChange={(cur) => set({ cur })}
              options={[
                { value: "all", label: "كل العملات" },
                ...currencies.map((cur) => ({ value: cur, label: currencyName(cur) })),
              ]}
            />
          )}
        </div>
        {found.length === 0 && <p>مفيش نتيجة.</p>}
        <LongList items={found.slice(0, most)} render={render} />
        {hidden > 0 && most >= atMost && (
          <p>{`معروض أول ${formatCount(most)} مستند. ضيّق الفلتر لو عايز الباقي.`}</p>
        )}
        {hidden > 0 && (
          <Button variant="secondary" wide onClick={() => setMost(most + shownAtFirst * 5)}>
            {`عرض المزيد (${formatCount(hidden)} متبقي)`}
          </Button>
        )}
      </Group>
    </>
  );
}

interface DocumentRowProps {
  document: Document;
  onOpen: (document: Document) => void;
}

function DocumentRow({ document, onOpen }: DocumentRowProps) {
  const { no, d, pn, cur, total } = document;
  const { tab, party, family } = documentKindRule(document);
  const open = openAmount(document) ?? 0;
  const tones = { customer: "g", supplier: "b", any: "o" } as const;
  return (
    <Row
      icon={<NavIcon n={family === "voucher" ? "cash" : "docs"} />}
      tone={tones[party]}
      title={<span data-nolang="1">{pn}</span>}
      small={
        <span className="tx-briefs">
          <bdi className="tx-n">{no}</bdi>
          <bdi className="tx-n">{d}</bdi>
        </span>
      }
      end={<Sum value={formatMoney(total)} unit={symbolOf(cur)} />}
      endSmall={open > 0 ? `آجل ${formatMoney(open)}` : tab}
      onClick={() => onOpen(document)}
    />
  );
}

function ListTotals({ documents }: { documents: readonly Document[] }) {
  const totals = useMemo(() => documentListTotals(documents), [documents]);
  if (totals.length === 0) return null;
  return (
    <Group label="الإجمالي" heading>
      <Table
        label="الإجمالي"
        columns={[
          { title: "المستند" },
          { title: "الإجمالي", num: true },
          { title: "المدفوع", num: true },
          { title: "الآجل", num: true },
        ]}
        rows={totals.map(({ cur, kind, total, paid, rest }) => ({
          key: kind + cur,
          cells: [
            documentKindRule({ kind }).tab,
            ...[total, paid, rest].map((amount, place) => (
              <Sum key={place} value={formatMoney(amount)} unit={symbolOf(cur)} />
            )),
          ],
        }))}
      />
    </Group>
  );
}
