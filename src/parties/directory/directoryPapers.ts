import { appDisplayName } from "../../core/appInfo.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import type { PrintDocument } from "../../core/paper/printDocument.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import { signatureCaptions } from "../../core/paper/signatureCaptions.ts";
import type { Party } from "../../core/records/party.ts";
import { ledgerWithBalances, partyBalance } from "../../core/values/balances.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { formatDayDate, shownDate } from "../../core/values/dates.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import type { ListFilter } from "./partyDirectory.ts";

// Each answers as the outlets do.

/** The whole account on paper, as quick as a phone number. */
export const sharePartyStatementPdf = (party: Party) =>
  shareDocumentPdf(
    partyStatement(party),
    pdfFileName("كشف", party.name, todayDashed()),
    `كشف حساب ${party.name}`,
  );

export function partyStatement(party: Party, now = new Date()): PrintDocument {
  const balance = partyBalance(party);
  const side = balance > 0 ? " عليه" : balance < 0 ? " له" : "";
  const sum = (value: number) => (value ? formatSigned(value) : "");
  const last = "الرصيد النهائي";
  return {
    title: "كشف حساب",
    meta: [party.name, `العملة: ${party.cur}`, `التاريخ: ${formatDayDate(now.getTime())}`],
    sign: signatureCaptions,
    blocks: [
      {
        k: "table",
        tc: 2,
        head: ["م", "التاريخ", "البيان", "مدين", "دائن", "الرصيد"],
        w: [0.07, 0.15, 0.33, 0.15, 0.15, 0.15],
        rows: ledgerWithBalances(party).map(({ t, db, cr, bal, ...line }, index) => [
          String(index + 1),
          shownDate(line, now),
          t,
          sum(db),
          sum(cr),
          formatSigned(bal),
        ]),
        foot: ["", "", last, "", "", formatSigned(balance)],
      },
      {
        k: "kv",
        strong: true,
        items: [[last, `${moneyText(balance, party.cur)}${side}`]],
      },
    ],
  };
}

const title = "دليل التواصل";
const columns = ["م", "الاسم", "النوع", "الرقم"];
const captions: Record<ListFilter, string> = {
  all: "العملاء والموردين",
  c: "العملاء",
  s: "الموردين",
  np: "حسابات بدون رقم",
};

const listRows = (parties: readonly Party[]) =>
  parties.map(({ name, k, ph }, index) => [
    String(index + 1),
    name,
    k === "s" ? "مورد" : "عميل",
    ph || "مفيش رقم",
  ]);

export const shareDirectoryPdf = (parties: readonly Party[], filter: ListFilter) =>
  shareDocumentPdf(
    {
      title,
      meta: [captions[filter], `العدد: ${parties.length}`, `التاريخ: ${formatDayDate(Date.now())}`],
      blocks: [
        { k: "table", tc: 1, head: columns, w: [0.08, 0.5, 0.14, 0.28], rows: listRows(parties) },
      ],
    },
    pdfFileName("دليل-التواصل", todayDashed()),
    title,
  );

export const shareDirectoryExcel = (parties: readonly Party[], filter: ListFilter) =>
  shareExcel(`دليل-التواصل-${todayDashed()}.xls`, title, [
    [appDisplayName],
    [`${title} - ${captions[filter]}`],
    [],
    columns,
    ...listRows(parties),
  ]);
