import { useDeferredValue, useMemo, useState } from "react";

import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import { SearchBox } from "../../core/forms/SearchBox.tsx";
import type { Change } from "../../core/records/change.ts";
import type { DirectoryEntry } from "../../core/records/directory.ts";
import type { Party } from "../../core/records/party.ts";
import { Segments } from "../../kit/Segments.tsx";
import { EachSum } from "../EachSum.tsx";
import { AllNumbers } from "./AllNumbers.tsx";
import type { DirectoryCallbacks } from "./directoryCallbacks.ts";
import { PartiesByVolume } from "./PartiesByVolume.tsx";
import { orderedParties, partyFilters, type PartyOrder, volumeText } from "./partyDirectory.ts";
import { worldList } from "./worldDirectory.ts";
import { newWorldTab, WorldDirectory } from "./WorldDirectory.tsx";

export interface DirectoryScreenProps extends DirectoryCallbacks {
  parties: readonly Party[];
  /** The user's own outside contacts; the setter stores the whole list. */
  dir: readonly DirectoryEntry[];
  setDir: Change<DirectoryEntry[]>;
  ai: AiAccess;
}

type Tab = "a" | "c" | "m" | "p";

const tabs: readonly { value: Tab; label: string }[] = [
  { value: "a", label: "كل الأرقام" },
  { value: "c", label: "عملائي" },
  { value: "m", label: "موردينا" },
  { value: "p", label: "دليل عالمي" },
];
const orders: readonly { value: PartyOrder; label: string }[] = [
  { value: "vol", label: "الأكبر تعاملاً" },
  { value: "name", label: "أبجدي" },
];

/** The phone book of the business: its customers and suppliers, and whom it may trade with one day. */
export function DirectoryScreen(props: DirectoryScreenProps) {
  const { parties, dir, setDir, ai, ...callbacks } = props;
  const [tab, setTab] = useState<Tab>("a");
  const [search, setSearch] = useState("");
  const [order, setOrder] = useState<PartyOrder>("vol");
  const [worldTab, setWorldTab] = useState(newWorldTab);
  const searched = useDeferredValue(search);

  const byVolume = tab === "c" || tab === "m";
  const found = useMemo(() => {
    if (tab === "p") return [];
    const matching = orderedParties(parties, tab === "a" ? "name" : order, searched);
    return tab === "a" ? matching : matching.filter(partyFilters[tab === "m" ? "s" : "c"]);
  }, [parties, tab, order, searched]);
  const world = useMemo(() => (tab === "p" ? worldList(dir, searched) : []), [dir, tab, searched]);
  const counts = {
    a: `${found.length} جهة`,
    c: `${found.length} عميل`,
    m: `${found.length} مورد`,
    p: `${world.length} في الدليل`,
  };
  return (
    <>
      <Segments
        label="دليل التواصل"
        options={tabs}
        value={tab}
        onChange={(next) => {
          setTab(next);
          setWorldTab({ ...worldTab, openId: "" });
        }}
      />
      {byVolume && (
        <section className="tx-hero is-low" aria-label={volumeLabels[tab]}>
          <div>
            <small>{volumeLabels[tab]}</small>
            <strong className="tx-hero-fig">
              <EachSum text={volumeText(found)} />
            </strong>
          </div>
          <dl className="tx-parts">
            <div>
              <dt>عدد الحسابات</dt>
              <dd>
                <bdi className="tx-n">{found.length}</bdi>
              </dd>
            </div>
          </dl>
        </section>
      )}
      <div className="tx-find-line">
        <SearchBox
          label="بحث بالاسم أو النشاط أو الرقم"
          placeholder="بحث بالاسم أو النشاط أو الرقم"
          value={search}
          onChange={setSearch}
        />
        <small className="tx-soft">{counts[tab]}</small>
      </div>
      {byVolume && <Segments label="ترتيب" value={order} onChange={setOrder} options={orders} />}
      {tab === "a" && <AllNumbers parties={parties} found={found} {...callbacks} />}
      {byVolume && <PartiesByVolume key={tab} found={found} {...callbacks} />}
      {tab === "p" && (
        <WorldDirectory
          entries={world}
          setDir={setDir}
          ai={ai}
          tab={worldTab}
          onTab={setWorldTab}
        />
      )}
    </>
  );
}

const volumeLabels = { c: "إجمالي حجم البيع", m: "إجمالي حجم الشراء" };
