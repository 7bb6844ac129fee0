import { memo } from "react";

import { useLive } from "../../core/live.ts";
import { warehouseList } from "../../core/values/stock.ts";
import {
  type DocumentMode,
  documentModes,
  DocumentsScreen,
} from "../../money/documents/DocumentsScreen.tsx";
import { stores } from "../books/books.ts";
import { useParties } from "../books/useBooks.ts";
import { documentsMode } from "../navigation/navigation.ts";
import { deleteDocument, postDocument } from "../postings/callbacks.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Documents = memo(DocumentsScreen);

/** The documents screen, all of it or only some modes: the treasury shows its vouchers. */
export const documentsElement = (only?: readonly DocumentMode[]) => (
  <DocumentsSection only={only} />
);

function DocumentsSection({ only }: { only?: readonly DocumentMode[] | undefined }) {
  const settings = useLive(stores.settings);
  const wanted = useLive(documentsMode);
  const modes = only ?? documentModes;
  return (
    <Documents
      only={only}
      docs={useLive(stores.documents)}
      parties={useParties().all}
      cash={useLive(stores.cash)}
      inv={useLive(stores.items)}
      vatRate={settings.vat}
      whs={warehouseList(settings)}
      mode={modes.find((mode) => mode === wanted) ?? modes[0] ?? "list"}
      setMode={documentsMode.set}
      onSave={postDocument}
      onDelete={deleteDocument}
    />
  );
}

export const documentsSections: SectionScreens = { docs: () => <DocumentsSection /> };
