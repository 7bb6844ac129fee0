import { hasCustomLogo, logoUrl } from "../forms/brand.ts";
import { companyHeader, companyLine } from "../forms/company.ts";
import { formatDayDate } from "../values/dates.ts";
import { layOutGoodsStatement } from "./goodsStatement.ts";
import { loadImage } from "./loadImage.ts";
import { openPageBrush } from "./paintPages.ts";
import { layOutPlainStatement } from "./plainStatement.ts";
import type { StatementModel } from "./statementModel.ts";
import type { LayOutStatement } from "./statementPages.ts";

/** The account statement of one party, always in Arabic; goods that moved turn the paper on its side. */
export const renderStatementPdf = (model: StatementModel) =>
  model.rows.some(({ qi, qo }) => qi > 0 || qo > 0)
    ? renderGoodsStatementPdf(model)
    : render(model, layOutPlainStatement);

export const renderGoodsStatementPdf = (model: StatementModel) =>
  render(model, layOutGoodsStatement);

async function render(
  model: StatementModel,
  layOut: LayOutStatement,
): Promise<Uint8Array<ArrayBuffer>> {
  const [brush, logo] = await Promise.all([
    openPageBrush(),
    loadImage(hasCustomLogo() ? logoUrl() : ""),
  ]);
  const pages = layOut(model, {
    measure: brush.measure,
    logo: logo && { width: logo.naturalWidth, height: logo.naturalHeight },
    companyLine: companyLine(),
    companyNote: companyHeader.note,
    today: formatDayDate(Date.now()),
  });
  return brush.toPdf(pages, logo);
}
