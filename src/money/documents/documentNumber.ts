import type { Document, DocumentKind } from "../../core/records/document.ts";
import { nextRecordNumber } from "../../core/values/recordNumbers.ts";
import { documentKindRule } from "./documentKinds.ts";

/** The number of a new document; each kind counts for itself. */
export const documentNumber = (
  kind: DocumentKind,
  documents: readonly Pick<Document, "kind" | "no">[],
): string =>
  nextRecordNumber(
    documentKindRule({ kind }).prefix,
    documents.filter((document) => document.kind === kind),
  );
