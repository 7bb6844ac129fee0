import { useDeferredValue, useMemo, useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Party, TrustLevel } from "../../core/records/party.ts";
import { newId } from "../../core/values/ids.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { usePrepared } from "../../core/values/usePrepared.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { useFirstRows } from "../../kit/useFirstRows.ts";
import { ownerNeededText } from "../ownerNeededText.ts";
import {
  countLevels,
  emptyIncidentForm,
  findTrusted,
  readIncident,
  searchKeys,
  trustLevels,
  type UpdateParty,
  withIncident,
  withTrustLevel,
} from "./trust.ts";
import { TrustCard } from "./TrustCard.tsx";

export interface TrustListsScreenProps {
  parties: readonly Party[];
  /** Answers whether the change is stored. */
  update: UpdateParty;
  onOpen: (partyId: string) => void;
}

const pageSize = 50;

/** How far each customer and supplier is trusted, and what happened with them. */
export function TrustListsScreen({ parties, update, onOpen }: TrustListsScreenProps) {
  const [level, setLevel] = useState<TrustLevel>(
    // An empty list is no news.
    () => trustLevels.find((row) => countLevels(parties)[row.level] > 0)?.level ?? "r",
  );
  const [search, setSearch] = useState("");
  const [shown, setShown] = useState(pageSize);
  const [openId, setOpenId] = useState("");
  const [form, setForm] = useState(emptyIncidentForm);
  const [refusedId, setRefusedId] = useState("");
  const counts = useMemo(() => countLevels(parties), [parties]);
  const searched = useDeferredValue(search);
  const found = useMemo(() => findTrusted(parties, level, searched), [parties, level, searched]);
  const cards = useFirstRows(found.slice(0, shown));
  usePrepared(parties, searchKeys);
  const isSearching = searched.trim() !== "";
  const current = trustLevels.find((row) => row.level === level);
  const left = found.length - shown;

  const changeTrustLevel = (party: Party, next: TrustLevel) => {
    // A lighter level lifts the block, and that is the owner's word.
    const mayChange = !party.blk || next === "r" || hasRight("del");
    setRefusedId(mayChange ? "" : party.id);
    if (mayChange) update(party.id, (newest) => withTrustLevel(newest, next));
  };
  const addIncident = (party: Party) => {
    const incident = readIncident(form, newId);
    if (incident && update(party.id, (newest) => withIncident(newest, incident)))
      setForm({ ...emptyIncidentForm, kind: form.kind });
  };
  return (
    <>
      <Group
        label="قوائم الأمان"
        heading
        actions={<small className="tx-soft">{`${formatCount(parties.length)} حساب`}</small>}
      >
        <div className="tx-split" aria-hidden="true">
          {trustLevels.map((row) => (
            <i
              key={row.level}
              className={`tx-trust-${row.level || "n"}`}
              style={{ flexGrow: counts[row.level] }}
            />
          ))}
        </div>
        <div className="tx-levels">
          {trustLevels.map((row) => (
            <button
              key={row.level}
              type="button"
              className={`tx-level tx-trust-${(counts[row.level] > 0 && row.level) || "n"}`}
              aria-pressed={row.level === level}
              onClick={() => {
                setLevel(row.level);
                setShown(pageSize);
              }}
            >
              <Glyph n={row.icon} s={20} />
              <b>
                <bdi className="tx-n">{formatCount(counts[row.level])}</bdi>
              </b>
              <small>{row.label}</small>
            </button>
          ))}
        </div>
        <TextField
          label="بحث بالاسم أو رقم التليفون (في كل القوائم)"
          value={search}
          onChange={(text) => {
            setSearch(text);
            setShown(pageSize);
          }}
        />
      </Group>
      <div className="tx-head">
        <h2 className="tx-head-text">{isSearching ? "نتيجة البحث" : current?.label}</h2>
        <small className="tx-soft">
          {isSearching ? `${formatCount(found.length)} حساب من كل القوائم` : current?.subtitle}
        </small>
      </div>
      {found.length === 0 && (
        <Group label="">
          <p>
            {isSearching
              ? "مفيش حساب بالاسم أو الرقم ده عندك. ده معناه إنه مش مسجل في برنامجك، مش إنه سليم."
              : `مفيش حسابات في ${current?.label}.`}
          </p>
        </Group>
      )}
      {cards.map((party) => (
        <TrustCard
          key={party.id}
          party={party}
          showsLevel={isSearching}
          isOpen={party.id === openId}
          form={form}
          onForm={setForm}
          onToggle={() => setOpenId(party.id === openId ? "" : party.id)}
          onAdd={() => addIncident(party)}
          onLevel={(next) => changeTrustLevel(party, next)}
          update={update}
          onOpen={onOpen}
        >
          {party.id === refusedId && <Callout alert title={ownerNeededText} />}
        </TrustCard>
      ))}
      {left > 0 && (
        <PlainButton variant="secondary" wide onClick={() => setShown(shown + 2 * pageSize)}>
          {`عرض المزيد (${left} متبقي)`}
        </PlainButton>
      )}
      <p className="tx-soft">
        التصنيف والسوابق كلها من تسجيلك إنت ومخزنة عندك بس، ومفيش سجل عام بيتفتش فيه. الحمراء
        والمراقبة بتظهر تحذير كبير قبل أي حركة جديدة. التطبيق مش بيتحقق من أي حكم أو قضية، فسجّل
        المصدر.
      </p>
    </>
  );
}
