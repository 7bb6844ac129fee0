import { useState } from "react";

import type { ArchiveBlock } from "../../core/records/backup.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { formatCount, formatMoney, sumBy } from "../../core/values/numbers.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { type ArchivedEntries, yearsText } from "./yearArchive.ts";

interface ArchiveViewerProps {
  block: ArchiveBlock;
  entries: ArchivedEntries;
  parties: readonly Party[];
  onClose: () => void;
}

const maxShown = 200;

/** The entries of an archived period, account by account, only to read. */
export function ArchiveViewer({ block, entries, parties, onClose }: ArchiveViewerProps) {
  const [accountId, setAccountId] = useState("");
  const names = new Map(parties.map(({ id, name }) => [id, name]));
  const shown = entries[accountId]?.e ?? [];
  const debit = formatMoney(sumBy(shown, ({ db }) => db || 0));
  const credit = formatMoney(sumBy(shown, ({ cr }) => cr || 0));
  return (
    <>
      <b>{`الحركات المؤرشفة ${yearsText(block)} (للعرض فقط)`}</b>
      <label className="tx-field">
        <span>الحساب</span>
        <select
          className="tx-input"
          value={accountId}
          onChange={({ target }) => setAccountId(target.value)}
        >
          <option value="">اختار حساب</option>
          {Object.keys(entries).map((id) => (
            <option key={id} value={id} data-nolang="1">
              {names.get(id) ?? id}
            </option>
          ))}
        </select>
      </label>
      {accountId && (
        <>
          <small className="tx-soft">
            {`${formatCount(shown.length)} حركة · مدين ${debit} · دائن ${credit}`}
          </small>
          <Rows>
            {shown.slice(0, maxShown).map((entry) => (
              <Row
                key={entry.id}
                title={<span data-nolang="1">{entry.t}</span>}
                small={<bdi>{entry.d}</bdi>}
                end={sides(entry)}
              />
            ))}
          </Rows>
          {shown.length > maxShown && <small className="tx-soft">بيعرض أول 200 حركة.</small>}
        </>
      )}
      <PlainButton variant="ghost" onClick={onClose}>
        اقفل
      </PlainButton>
    </>
  );
}

const sides = ({ db, cr }: LedgerEntry) =>
  [db && `مدين ${formatMoney(db)}`, cr && `دائن ${formatMoney(cr)}`].filter(Boolean).join(" · ");
