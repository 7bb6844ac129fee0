import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { totalsByCurrency } from "../../books/partySlots.ts";
import { useSettings } from "../../books/readiness.ts";
import { makeFullBackupText } from "../../books/sync/backupText.ts";
import { areBooksWhole, maxBinEntries } from "../../books/sync/changeTracking.ts";
import { useParties } from "../../books/useBooks.ts";
import { loadDeletePin } from "../../core/access/deletePin.ts";
import { live, useLive } from "../../core/live.ts";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import { type CollectionSettings, defaultCollectionSettings } from "../../core/records/settings.ts";
import { CollectionAlertsScreen } from "../../parties/collection/CollectionAlertsScreen.tsx";
import { PartyCollection } from "../../parties/collection/PartyCollection.tsx";
import { LedgerScreen } from "../../parties/ledger/LedgerScreen.tsx";
import { CustomersScreen } from "../../parties/list/CustomersScreen.tsx";
import { DeleteAllCustomersCard } from "../../parties/list/DeleteAllCustomersCard.tsx";
import type { NewPartyTexts } from "../../parties/list/NewPartyForm.tsx";
import { SuppliersScreen } from "../../parties/list/SuppliersScreen.tsx";
import { TrustListsScreen } from "../../parties/trust/TrustListsScreen.tsx";
import {
  addCustomer,
  addLedgerEntry,
  addSupplier,
  deleteLedgerEntry,
  deleteParty,
  editLedgerEntry,
  editParty,
  updateParty,
} from "../callbacks.ts";
import { deleteAllCustomers } from "../deleteAllCustomers.ts";
import { goToSection, openPartyLedger, selectedPartyId } from "../navigation/navigation.ts";
import { useSections } from "../navigation/useSections.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Customers = memo(CustomersScreen);
const DeleteAllCustomers = memo(DeleteAllCustomersCard);
const Suppliers = memo(SuppliersScreen);
const Ledger = memo(LedgerScreen);
const TrustLists = memo(TrustListsScreen);
const CollectionAlerts = memo(CollectionAlertsScreen);

// What was typed waits here while another section is open.
const customerSearch = live("");
const newCustomer = live<NewPartyTexts>({ name: "", phone: "", cur: "EGP" });
const newSupplier = live<NewPartyTexts>({ name: "", cur: "EGP" });

const deleteSelectedParty = () => deleteParty(selectedPartyId.get());
const openStatement = () => goToSection("stmt");
const saveCollectionSettings = (ct: CollectionSettings) =>
  stores.settings.set((settings) => ({ ...settings, ct }));

/** While a part of the books can't be read, no copy holds all that a deletion would take. */
const safetyCopy = () =>
  areBooksWhole() ? makeFullBackupText() : Promise.reject(new Error("incomplete"));

/** One element for good: a new one would redraw the ledger. */
const selectedPartyCollection = <SelectedPartyCollection />;

export const partiesSections: SectionScreens = {
  home: function CustomersSection() {
    const { customers } = useParties();
    const totals = useMemo(() => totalsByCurrency(customers), [customers]);
    return (
      <>
        <Customers
          customers={customers}
          totals={totals}
          search={useLive(customerSearch)}
          onSearch={customerSearch.set}
          texts={useLive(newCustomer)}
          onTexts={newCustomer.set}
          onAdd={addCustomer}
          onOpen={openPartyLedger}
        />
        <DeleteAllCustomers
          customers={customers}
          hasPin={loadDeletePin() !== null}
          binLimit={maxBinEntries}
          getBackup={safetyCopy}
          onRun={deleteAllCustomers}
        />
      </>
    );
  },
  supp: function SuppliersSection() {
    const { suppliers } = useParties();
    return (
      <Suppliers
        suppliers={suppliers}
        texts={useLive(newSupplier)}
        onTexts={newSupplier.set}
        onAdd={addSupplier}
        onOpen={openPartyLedger}
      />
    );
  },
  ledger: function LedgerSection() {
    const { byId, customers, suppliers } = useParties();
    const partyId = useLive(selectedPartyId);
    const boxes = useLive(stores.cash);
    const items = useLive(stores.items);
    const cheques = useLive(stores.cheques);
    const canOpenStatement = useSections().canOpen("stmt");
    const pending = useMemo(
      () => cheques.filter(({ party: owner, st }) => owner === partyId && st === "p"),
      [cheques, partyId],
    );
    const party = byId.get(partyId);
    if (!party) return <p>اختر عميلا أو موردا من صفحة العملاء أو الموردين.</p>;
    const isSupplier = party.k === "s";
    return (
      <>
        <div className="tx-who">
          <PartyPicker
            label={isSupplier ? "المورد" : "العميل"}
            parties={isSupplier ? suppliers : customers}
            value={partyId}
            onChange={selectedPartyId.set}
          />
        </div>
        <Ledger
          c={party}
          boxes={boxes}
          items={items}
          pend={pending}
          coll={selectedPartyCollection}
          onAdd={addLedgerEntry}
          onEdit={editLedgerEntry}
          onDel={deleteLedgerEntry}
          onDelCustomer={deleteSelectedParty}
          onEditParty={editParty}
          onStatement={canOpenStatement ? openStatement : undefined}
        />
      </>
    );
  },
  tl: function TrustSection() {
    const { all } = useParties();
    return <TrustLists parties={all} update={updateParty} onOpen={openPartyLedger} />;
  },
  coll: function CollectionSection() {
    const { all } = useParties();
    const dues = useLive(stores.dues);
    const { ct = defaultCollectionSettings, co } = useSettings();
    return (
      <CollectionAlerts
        parties={all}
        dues={dues}
        ct={ct}
        onCt={saveCollectionSettings}
        co={co.name}
      />
    );
  },
};

/** Follows the appointments and settings by itself, so that they don't redraw the ledger. */
function SelectedPartyCollection() {
  const party = useParties().byId.get(useLive(selectedPartyId));
  const dues = useLive(stores.dues);
  const { ct = defaultCollectionSettings, co } = useSettings();
  if (!party) return null;
  return (
    <PartyCollection c={party} dues={dues} ct={ct} onCt={saveCollectionSettings} co={co.name} />
  );
}
