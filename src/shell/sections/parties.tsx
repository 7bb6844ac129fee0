import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { totalsByCurrency } from "../../books/partySlots.ts";
import { maxBinEntries } from "../../books/postings/binCapture.ts";
import {
  addLedgerEntry,
  deleteLedgerEntry,
  editLedgerEntry,
} from "../../books/postings/ledgerPosting.ts";
import {
  addCustomer,
  addSupplier,
  deleteCustomers,
  deleteParty,
  type NewParty,
  updateParty as postPartyChange,
  withDetails,
} from "../../books/postings/partyPosting.ts";
import { useSettings } from "../../books/readiness.ts";
import { makeFullBackupText } from "../../books/sync/backupText.ts";
import { areBooksWhole } from "../../books/sync/changeTracking.ts";
import { useDues, useParties } from "../../books/useBooks.ts";
import { loadDeletePin } from "../../core/access/deletePin.ts";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { liveOfUser, useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { LedgerEntry } from "../../core/records/party.ts";
import { type CollectionSettings, defaultCollectionSettings } from "../../core/records/settings.ts";
import { Empty } from "../../kit/Empty.tsx";
import { CollectionAlertsScreen } from "../../parties/collection/CollectionAlertsScreen.tsx";
import { PartyCollection } from "../../parties/collection/PartyCollection.tsx";
import type { PartyDetails } from "../../parties/details/partyDetails.ts";
import { LedgerScreen, type LedgerScreenProps } from "../../parties/ledger/LedgerScreen.tsx";
import { CustomersScreen } from "../../parties/list/CustomersScreen.tsx";
import { DeleteAllCustomersCard } from "../../parties/list/DeleteAllCustomersCard.tsx";
import { SuppliersScreen } from "../../parties/list/SuppliersScreen.tsx";
import { TrustListsScreen } from "../../parties/trust/TrustListsScreen.tsx";
import { settingsChanger } from "../changeSettings.ts";
import { goToSection, openPartyLedger, selectedPartyId } from "../navigation/navigation.ts";
import { useSections } from "../navigation/useSections.ts";
import { updateParty } from "../parties.ts";
import { post, runPosting } from "../post.ts";
import { FindBox } from "./find.tsx";
import type { SectionScreens } from "./sectionScreens.ts";

const Customers = memo(CustomersScreen);
const DeleteAllCustomers = memo(DeleteAllCustomersCard);
const Suppliers = memo(SuppliersScreen);
const Ledger = memo(LedgerScreen);
const TrustLists = memo(TrustListsScreen);
const CollectionAlerts = memo(CollectionAlertsScreen);

/** It waits here while another section is open. */
const customerSearch = liveOfUser("");

/** The new account is opened at once. */
const openNew = (posting: typeof addCustomer) => (form: NewParty) => {
  const answer = runPosting(posting, form);
  if (answer.ok) openPartyLedger(answer.reply ?? "");
  else showMessage(answer.reason);
  return answer.ok;
};
const openNewCustomer = openNew(addCustomer);
const openNewSupplier = openNew(addSupplier);

const removeParty = (partyId: string, reason: string) => {
  const isGone = post(deleteParty, partyId, { why: reason });
  if (isGone) {
    selectedPartyId.set("");
    goToSection("home");
  }
  return isGone;
};
const removeAllCustomers = () => {
  const areGone = post(deleteCustomers, undefined);
  if (areGone) selectedPartyId.set("");
  return areGone;
};

// Lines and details of the selected account.
const addEntry: LedgerScreenProps["onAdd"] = ([entry, boxId, item, due], along) =>
  post(addLedgerEntry, { partyId: selectedPartyId.get(), entry, boxId, item, due }, along);
const editEntry = (entry: LedgerEntry) =>
  post(editLedgerEntry, { partyId: selectedPartyId.get(), entry }, { forMs: 6000 });
const deleteEntry = (entryId: string, reason: string) =>
  post(deleteLedgerEntry, { partyId: selectedPartyId.get(), entryId }, { why: reason });
const editDetails = (details: PartyDetails) =>
  post(postPartyChange, {
    partyId: selectedPartyId.get(),
    change: (party) => withDetails(party, details),
  });

const openStatement = () => goToSection("stmt");
const changeSettings = settingsChanger();
const saveCollectionSettings = (ct: CollectionSettings) =>
  changeSettings((settings) => ({ ...settings, ct }));

/** While a part of the books can't be read, no copy holds all that a deletion would take. */
const safetyCopy = () =>
  areBooksWhole() ? makeFullBackupText() : Promise.reject(new Error("incomplete"));

/** One element for good: a new one would redraw the ledger. */
const selectedPartyCollection = <SelectedPartyCollection />;

export const partiesSections = {
  home: function CustomersSection() {
    const { customers } = useParties();
    const totals = useMemo(() => totalsByCurrency(customers), [customers]);
    return (
      <>
        <FindBox />
        <Customers
          customers={customers}
          totals={totals}
          search={useLive(customerSearch)}
          onSearch={customerSearch.set}
          onAdd={openNewCustomer}
          onOpen={openPartyLedger}
        />
        <DeleteAllCustomers
          customers={customers}
          hasPin={loadDeletePin() !== null}
          binLimit={maxBinEntries}
          getBackup={safetyCopy}
          onRun={removeAllCustomers}
        />
      </>
    );
  },
  supp: function SuppliersSection() {
    const { suppliers } = useParties();
    return (
      <>
        <FindBox />
        <Suppliers suppliers={suppliers} onAdd={openNewSupplier} onOpen={openPartyLedger} />
      </>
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
    if (!party)
      return (
        <Empty title="اختر عميلا أو موردا من صفحة العملاء أو الموردين.">
          <SectionButton to="home" />
          <SectionButton to="supp" />
        </Empty>
      );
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
          onAdd={addEntry}
          onEdit={editEntry}
          onDel={deleteEntry}
          onDelCustomer={removeParty}
          onEditParty={editDetails}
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
    const dues = useDues();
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
} satisfies SectionScreens;

/** Follows the dues and settings by itself, so that they don't redraw the ledger. */
function SelectedPartyCollection() {
  const party = useParties().byId.get(useLive(selectedPartyId));
  const dues = useDues();
  const { ct = defaultCollectionSettings, co } = useSettings();
  if (!party) return null;
  return (
    <PartyCollection c={party} dues={dues} ct={ct} onCt={saveCollectionSettings} co={co.name} />
  );
}
