import { useId, useMemo, useState } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { toCsv } from "../../core/paper/csv.ts";
import { toExcelXml } from "../../core/paper/excelXml.ts";
import { printPage, saveFile, sharePdf } from "../../core/paper/outlets.ts";
import { renderStatementPdf } from "../../core/paper/statementPdf.ts";
import { keepsLanguage, type Party } from "../../core/records/party.ts";
import type { Branch } from "../../core/records/settings.ts";
import { trustLevel } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { periodPresets } from "../../core/values/periods.ts";
import { useToday } from "../../core/values/useToday.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Chips } from "../../kit/Chips.tsx";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { BalanceChart } from "./BalanceChart.tsx";
import {
  balanceState,
  buildStatement,
  hasUnpricedGoods,
  statementPeriodText,
} from "./buildStatement.ts";
import { DebtAges } from "./DebtAges.tsx";
import { GoodsValuePanel } from "./GoodsValuePanel.tsx";
import {
  contactLines,
  safetyClasses,
  statementFileName,
  statementGrid,
  type StatementHead,
  statementModel,
  statementText,
} from "./statementOutputs.ts";
import { StatementPaper } from "./StatementPaper.tsx";

export interface StatementScreenProps {
  c: Party;
  brs: readonly Branch[];
  /** Merges the fields into the stored party. */
  onFlag?: (fields: Pick<Party, "gm">) => void;
  onBack: () => void;
}

const safetyTones = { r: "out", y: "wait", w: "in", "": undefined } as const;

/** The account over a period, ready to be sent, printed or exported. */
export function StatementScreen({ c, brs, onFlag, onBack }: StatementScreenProps) {
  const [filter, setFilter] = useState({ from: "", to: "", branch: "all" });
  const [showsContacts, setShowsContacts] = useState(true);
  const [showsSafety, setShowsSafety] = useState(false);
  const [status, setStatus] = useState("");
  const titleId = useId();
  const today = useToday();
  // A page left open overnight counts from the new day.
  // oxlint-disable-next-line react/exhaustive-deps
  const statement = useMemo(() => buildStatement(c, filter), [c, filter, today]);

  const { opening, rows, debit, credit, last, ageing } = statement;
  const unit = currencySymbol(c.cur);
  const level = trustLevel(c);
  const contacts = contactLines(c);
  const head: StatementHead = {
    party: c,
    period: statementPeriodText(filter, brs),
    contacts: showsContacts ? contacts : [],
    safety: showsSafety ? safetyClasses[level] : "",
  };
  const title = `كشف حساب ${c.name}`;

  const share = async () => {
    setStatus("جاري تجهيز ملف PDF…");
    try {
      const pdf = await renderStatementPdf(statementModel(statement, head));
      setStatus((await sharePdf(statementFileName(c, "pdf"), pdf, title)).text);
    } catch {
      setStatus("تعذر تجهيز ملف PDF.");
    }
  };
  const save = async (extension: string, mime: string, text: string) =>
    setStatus((await saveFile(statementFileName(c, extension), mime, text)).text);
  const grid = () => statementGrid(statement, filter.from, head);
  return (
    <>
      <section className="tx-stack" aria-labelledby={titleId}>
        <div className="tx-hero is-low ac-noprint">
          <div>
            <small>كشف جاهز</small>
            <h2 id={titleId}>
              {"كشف حساب: "}
              <span data-nolang={keepsLanguage(c)}>{c.name}</span>
            </h2>
            <strong className="tx-hero-fig">
              <Sum value={formatMoney(last)} unit={unit} />
            </strong>
            <small>
              {"الرصيد النهائي"}
              {" · "}
              <span>{balanceState(last)}</span>
            </small>
          </div>
          <dl className="tx-parts">
            <Part label="رصيد أول الفترة" value={opening ?? 0} />
            <Part label={`مدين (${rows.filter(({ db }) => db > 0).length})`} value={debit} />
            <Part label={`دائن (${rows.filter(({ cr }) => cr > 0).length})`} value={credit} />
          </dl>
        </div>
        <Group label="الفترة" heading className="ac-noprint">
          <Chips
            label="الفترة"
            value={presetOf(filter)}
            onChange={(wanted) => {
              const preset = periodPresets.find(({ label }) => label === wanted);
              if (preset) setFilter({ ...filter, ...preset.period() });
            }}
            options={periodPresets.map(({ label }) => ({ value: label, label }))}
          />
          <div className="tx-fields">
            <DateField
              label="من تاريخ (فاضي = من البداية)"
              value={filter.from}
              onChange={(from) => setFilter({ ...filter, from })}
            />
            <DateField
              label="إلى تاريخ (فاضي = اليوم)"
              value={filter.to}
              onChange={(to) => setFilter({ ...filter, to })}
            />
          </div>
          {contacts.length > 0 && (
            <Switch
              label="بيانات التواصل في الكشف"
              checked={showsContacts}
              onChange={setShowsContacts}
            />
          )}
          {level && (
            <Switch
              label={
                <>
                  تصنيف الأمان في الكشف <Tag tone={safetyTones[level]}>{safetyClasses[level]}</Tag>
                </>
              }
              checked={showsSafety}
              onChange={setShowsSafety}
            />
          )}
          {head.safety && (
            <Callout title="تنبيه: الكشف هيتطبع بتصنيف الأمان. متفعّلوش لو الكشف هيتسلم للعميل." />
          )}
        </Group>
        {(rows.length > 1 || ageing) && (
          <div className="tx-halves">
            {rows.length > 1 && <BalanceChart statement={statement} />}
            {ageing && <DebtAges ageing={ageing} unit={unit} />}
          </div>
        )}
        <StatementPaper
          statement={statement}
          head={head}
          brs={brs}
          branch={filter.branch}
          onBranch={(branch) => setFilter({ ...filter, branch })}
        />
        {onFlag && hasUnpricedGoods(c) && (
          <GoodsValuePanel mode={c.gm ?? ""} onMode={(gm) => onFlag({ gm })} />
        )}
        <div className="tx-actions">
          <PlainButton variant="secondary" onClick={() => printPage(title)}>
            طباعة / حفظ PDF
          </PlainButton>
          <PlainButton
            variant="secondary"
            onClick={() =>
              void save("xls", "application/vnd.ms-excel", toExcelXml("كشف حساب", grid()))
            }
          >
            تصدير إكسل
          </PlainButton>
          <PlainButton
            variant="secondary"
            onClick={() => void save("csv", "text/csv", toCsv(grid()))}
          >
            تصدير CSV
          </PlainButton>
          <CopyButton text={() => statementText(statement, head)}>
            نسخ الكشف كنص (واتساب)
          </CopyButton>
        </div>
        <div className="tx-paybar">
          {status && <output>{status}</output>}
          <PlainButton wide onClick={() => void share()}>
            <Glyph n="send" s={20} />
            مشاركة كشف الحساب PDF (واتساب وغيره)
          </PlainButton>
        </div>
      </section>
      <PlainButton variant="ghost" onClick={onBack}>
        رجوع لكشف الحساب
      </PlainButton>
    </>
  );
}

const Part = ({ label, value }: { label: string; value: number }) => (
  <div>
    <dt>{label}</dt>
    <dd>
      <Sum value={formatMoney(value)} />
    </dd>
  </div>
);

const presetOf = ({ from, to }: { from: string; to: string }) =>
  periodPresets.find(({ period }) => {
    const preset = period();
    return preset.from === from && preset.to === to;
  })?.label ?? "";
