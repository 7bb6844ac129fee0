import { useCallback, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import { formatCount, sumBy } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Note } from "../Note.tsx";
import { countAccounts } from "./batchEvent.ts";
import { checkGroups, isCommittable } from "./groupCheck.ts";
import { PreviewCard } from "./PreviewCard.tsx";
import type { Accounts, GroupChange, PreviewGroup } from "./previewGroup.ts";

interface BatchPreviewProps {
  groups: readonly PreviewGroup[];
  accounts: Accounts;
  whs: readonly Warehouse[];
  /** Why the last save was refused. */
  notice: string;
  onChange: (key: string, change: GroupChange) => void;
  onSave: () => void;
}

const pageSize = 30;

/** Every account that the files come to, to be looked through before anything is written. */
export function BatchPreview(props: BatchPreviewProps) {
  const { groups, accounts, whs, notice, onChange, onSave } = props;
  const [shown, setShown] = useState(pageSize);
  const [openKey, setOpenKey] = useState("");
  const open = useCallback((key: string) => setOpenKey((now) => (now === key ? "" : key)), []);
  const checks = checkGroups(groups, accounts);
  const saved = groups.filter((group) => isCommittable(group, checks.get(group), accounts));
  const rows = sumBy(saved, (group) => checks.get(group)?.fresh.length ?? 0);
  return (
    <>
      <h2>{`المعاينة: ${formatCount(groups.length)} حساب`}</h2>
      {groups.length === 0 ? (
        <p>مفيش حركات جاهزة للاستيراد.</p>
      ) : (
        // Always: coming with the first card that is unticked, it would push the next one from under the finger.
        <Note>اللي مش متعلّم عليه مش هيتحفظ. راجع أرقامه، ولو صح علّم عليه.</Note>
      )}
      <div className="tx-plans">
        {groups.slice(0, shown).map((group) => (
          <PreviewCard
            key={group.key}
            group={group}
            check={checks.get(group)!}
            accounts={accounts}
            whs={whs}
            isOpen={group.key === openKey}
            onChange={onChange}
            onOpen={open}
          />
        ))}
      </div>
      {groups.length > shown && (
        <Button variant="secondary" onClick={() => setShown(shown + pageSize)}>
          اعرض 30 كمان
        </Button>
      )}
      {notice && (
        <Callout title="تنبيه" alert>
          {notice}
        </Callout>
      )}
      <div className="tx-paybar">
        <div>
          <small>
            {`متعلّم على ${formatCount(groups.filter(({ use }) => use).length)} من ${formatCount(groups.length)}`}
          </small>
        </div>
        <Button disabled={saved.length === 0} onClick={onSave}>
          {`احفظ ${formatCount(rows)} صف على ${formatCount(countAccounts(saved))} حساب`}
        </Button>
      </div>
    </>
  );
}
