import type { ReactNode } from "react";

import { PaperHead } from "../forms/PaperHead.tsx";
import type { ReportModel } from "./reportModel.ts";
import { ReportTable } from "./ReportTable.tsx";
import { SignatureBlock } from "./SignatureBlock.tsx";

interface ReportPaperProps {
  report: ReportModel;
  /** Under the head, on the screen alone. */
  band?: ReactNode;
  /** One of the notes, to be read before the tables. */
  lead?: string | undefined;
}

/** A report on the screen as it will be printed. */
export function ReportPaper({ report, band, lead }: ReportPaperProps) {
  const { title, sub, secs, notes } = report;
  return (
    <article className="tx-group tx-report">
      <div className="tx-top">
        <PaperHead />
        <div>
          <h2>{title}</h2>
          <p>{sub}</p>
        </div>
      </div>
      {band && (
        <div className="tx-stack ac-noprint" data-noexp>
          {band}
        </div>
      )}
      {lead && <p>{lead}</p>}
      {secs.map((section) => (
        <ReportTable key={section.h} section={section} />
      ))}
      {notes.map(
        (note) =>
          note !== lead && (
            <p key={note} className="tx-soft">
              {note}
            </p>
          ),
      )}
      <SignatureBlock />
    </article>
  );
}
