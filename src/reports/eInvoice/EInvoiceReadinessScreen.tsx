import { type CSSProperties, useCallback, useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Section } from "../../core/forms/Section.tsx";
import type { Tell, Told } from "../../core/messages.ts";
import { todayDashed } from "../../core/paper/fileNames.ts";
import { shareTextFile } from "../../core/paper/outlets.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import type { Document } from "../../core/records/document.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { useWalk } from "../../core/values/useWalk.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { Reading } from "../Reading.tsx";
import {
  draftText,
  gapSheet,
  isReady,
  listNames,
  readyWord,
  salesInvoices,
} from "./eInvoiceFiles.ts";
import { defaultEInvoiceProfile, type EInvoiceProfile, profileInForce } from "./profile.ts";
import { BuyersForm, IssuerForm, ItemsForm } from "./ProfileForms.tsx";
import { type CheckedInvoice, checkInvoices, companyGaps, type Readiness } from "./readiness.ts";

interface EInvoiceScreenProps {
  docs: readonly Document[];
  co: CompanyInfo;
  onMsg: Tell;
}

type View = "sum" | "co" | "par" | "it";

const shownInvoices = 60;

/** What the sales invoices lack for the tax authority's layout, and the data that it wants. Nothing is sent. */
export function EInvoiceReadinessScreen({ docs, co, onMsg }: EInvoiceScreenProps) {
  const [view, setView] = useState<View>("sum");
  const [stored, setStored] = useStoredState<EInvoiceProfile>(
    "acct.eta.v1",
    defaultEInvoiceProfile,
  );
  const profile = useMemo(() => profileInForce(stored), [stored]);
  const invoices = salesInvoices(docs);
  const names = useWalk(invoices, listNames);
  const change = (edit: (profile: EInvoiceProfile) => EInvoiceProfile) =>
    setStored((newest) => edit(profileInForce(newest)));
  return (
    <>
      <div className="tx-stack" data-noexp>
        <p className="tx-soft">
          ده تجهيز بيانات بس. مفيش حاجة بتتبعت للمصلحة، ومفيش تسجيل ولا باسورد ولا شهادة توقيع. الهدف
          إنك تعرف إيه الناقص في فواتيرك قبل ما تقرر تبدأ، ونطلع مسودة بنفس هيكل المصلحة.
        </p>
        <Chips
          label="العرض"
          value={view}
          onChange={setView}
          options={[
            { value: "sum", label: "الملخص" },
            { value: "co", label: "بيانات الشركة" },
            { value: "par", label: names ? `المشترين (${names.buyers.length})` : "المشترين" },
            { value: "it", label: names ? `الأصناف (${names.items.length})` : "الأصناف" },
          ]}
        />
      </div>
      {view === "sum" && <Summary invoices={invoices} profile={profile} co={co} onMsg={onMsg} />}
      {view === "co" && <IssuerForm issuer={profile.co} tax={co.tax} onChange={change} />}
      {(view === "par" || view === "it") && !names && <Reading />}
      {view === "par" && names && (
        <BuyersForm buyers={names.buyers} entries={profile.par} onChange={change} />
      )}
      {view === "it" && names && (
        <ItemsForm items={names.items} entries={profile.it} onChange={change} />
      )}
      <p className="tx-soft">
        {"المرجع: "}
        <bdi data-nolang="1">sdk.invoicing.eta.gov.eg</bdi>
        {": "}
        <bdi>Invoice v1.0، Document validation rules، Tax Types (T1 = ضريبة القيمة المضافة)</bdi>.
      </p>
    </>
  );
}

interface SummaryProps {
  invoices: readonly Document[];
  profile: EInvoiceProfile;
  co: CompanyInfo;
  onMsg: Tell;
}

function Summary({ invoices, ...rest }: SummaryProps) {
  const { profile, co } = rest;
  const check = useCallback(() => checkInvoices(profile, co), [profile, co]);
  const found = useWalk(invoices, check);
  return found ? <Findings {...found} {...rest} /> : <Reading />;
}

type FindingsProps = Readiness & Omit<SummaryProps, "invoices">;

function Findings({ checked, findings, profile, co, onMsg }: FindingsProps) {
  const ready = checked.filter(isReady).length;
  const rest = checked.length - ready;
  const invoiceRow = useCallback(
    (row: CheckedInvoice) => (
      <InvoiceRow key={row.invoice.id} row={row} ofCompany={companyGaps(profile.co, co.tax)} />
    ),
    [profile.co, co.tax],
  );

  const tell = async (status: Promise<Told>) => {
    const told = await status;
    if (told.text) onMsg(told);
  };
  // No phrases: a file keeps one name in both languages.
  const sendSheet = () =>
    tell(shareExcel(`ETA-نواقص-${todayDashed()}.xls`, "جاهزية الفاتورة", gapSheet(checked)));
  const sendDraft = () => {
    if (ready === 0) return onMsg("مفيش فاتورة جاهزة لسه.");
    const text = draftText(checked, profile, co);
    return void tell(shareTextFile(`ETA-مسودة-${todayDashed()}.json`, "application/json", text));
  };
  const [most = 0] = findings.map(([, count]) => count);
  return (
    <>
      <Section label="الملخص" heading>
        <Hero
          low
          label="جاهزة"
          value={ready}
          unit={`من ${checked.length}`}
          parts={[
            { label: "فواتير بيع", value: checked.length },
            { label: "ناقصة", value: rest },
          ]}
        />
        {findings.length > 0 && (
          <>
            <h3>أكتر النواقص</h3>
            <ul className="tx-ranks">
              {findings.map(([finding, count]) => (
                <li
                  key={finding}
                  className="tx-rank"
                  style={{ "--w": `${(count / most) * 100}%` } as CSSProperties}
                >
                  <span>{finding}</span>
                  <b>{`${count} فاتورة`}</b>
                </li>
              ))}
            </ul>
          </>
        )}
        <div className="tx-actions">
          <Button variant="secondary" onClick={() => void sendSheet()}>
            تقرير النواقص Excel
          </Button>
          <Button disabled={ready === 0} onClick={sendDraft}>
            {`مسودة JSON (${ready})`}
          </Button>
        </div>
        <p className="tx-soft">
          المسودة مش موقعة ومش مرسلة. التوقيع الإلكتروني وبوابة الإرسال محتاجين تسجيل وشهادة، وده مش
          بيحصل غير بموافقتك.
        </p>
      </Section>
      <Section label="الفواتير" heading>
        {checked.length === 0 && <p>مفيش فواتير بيع لسه.</p>}
        <LongList items={checked.slice(0, shownInvoices)} render={invoiceRow} />
      </Section>
    </>
  );
}

interface InvoiceRowProps {
  row: CheckedInvoice;
  /** What all invoices lack is said once above them. */
  ofCompany: readonly string[];
}

function InvoiceRow({ row, ofCompany }: InvoiceRowProps) {
  const { invoice, block, warn } = row;
  const own = block.filter((finding) => !ofCompany.includes(finding));
  const shared = block.length - own.length;
  return (
    <li className="tx-eta-row">
      <b>
        <bdi data-nolang="1">{invoice.no}</bdi>
        {" · "}
        <span data-nolang="1">{invoice.pn}</span>
      </b>
      <Tag tone={isReady(row) ? "in" : "out"}>{readyWord(row)}</Tag>
      <small className="tx-soft">
        <bdi>{invoice.d}</bdi>
      </small>
      {own.map((finding) => (
        <small key={finding} className="tx-is-out">
          {"ناقص: "}
          <Finding text={finding} />
        </small>
      ))}
      {shared > 0 && (
        <small className="tx-soft">
          {own.length > 0 ? `و${shared} في بيانات الشركة` : `ناقص: ${shared} في بيانات الشركة`}
        </small>
      )}
      {warn.map((warning) => (
        <small key={warning} className="tx-is-wait">{`تنبيه: ${warning}`}</small>
      ))}
    </li>
  );
}

/** Names of items stand by themselves: no language translates them. */
function Finding({ text }: { text: string }) {
  const [, lead, names, rest] =
    /^(كود صنف ووحدة: |كمية أو سعر صفر في «)(.*?)( و\d+ كمان|»)?$/.exec(text) ?? [];
  if (!lead) return text;
  return (
    <>
      <span>{lead}</span>
      <span data-nolang="1">{names}</span>
      {rest && <span>{rest}</span>}
    </>
  );
}
