import { useState } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { Tell } from "../../core/messages.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { RateRecord } from "../../core/records/money.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { AllBoxes } from "./AllBoxes.tsx";
import { BoxMovements } from "./BoxMovements.tsx";
import { BoxSum } from "./BoxSum.tsx";
import type { ChangeBoxes } from "./cashBoxes.ts";
import { CashTransferForm } from "./CashTransferForm.tsx";
import { NewBoxForm } from "./NewBoxForm.tsx";
import { OpeningBalanceForm } from "./OpeningBalanceForm.tsx";

interface CashAccountsScreenProps {
  boxes: readonly CashBox[];
  onChange: ChangeBoxes;
  onDelete: (boxId: string, entryId: string, reason: string) => boolean;
  onMsg: Tell;
  /** The rate in force. */
  rates: RateRecord | null;
}

/** The boxes themselves: open one, write into it, move money between two. */
export function CashAccountsScreen(props: CashAccountsScreenProps) {
  const { boxes, onChange, onDelete, onMsg, rates } = props;
  const [chosenId, setChosenId] = useState("");
  const [showsAll, setShowsAll] = useState(false);
  const chosen = boxes.find(({ id }) => id === chosenId);
  useBackClose(chosen !== undefined, () => setChosenId(""));

  if (showsAll) {
    const choose = (id: string) => {
      setShowsAll(false);
      setChosenId(id);
    };
    return <AllBoxes boxes={boxes} onChoose={choose} onClose={() => setShowsAll(false)} />;
  }
  const list = (
    <Group label="" aria-label="الخزينة والحسابات النقدية">
      <button type="button" className="tx-notice" onClick={() => setShowsAll(true)}>
        <Glyph n="all" s={24} />
        <span>
          <b>{`كل الخزائن في مكان واحد (${boxes.length})`}</b>
          <small>
            كل حسابات الخزينة والبنوك والمحافظ بأرصدتها وآخر حركاتها، مجمعة حسب العملة. عرض فقط.
          </small>
        </span>
      </button>
      <Rows>
        {boxes.map((box) => (
          <Row
            key={box.id}
            icon={<NavIcon n={typeIcons[box.ty ?? "cash"]} />}
            title={<span data-nolang="1">{box.name}</span>}
            small={
              <>
                <span>{typeWords[box.ty ?? "cash"]}</span>
                {`، ${box.e.length} حركة، `}
                <span>{`بال${currencyName(box.cur)}`}</span>
              </>
            }
            end={<BoxSum amount={cashBalance(box)} unit={currencySymbol(box.cur)} />}
            selected={box === chosen}
            onClick={() => setChosenId(box.id)}
          />
        ))}
      </Rows>
    </Group>
  );
  // A chosen box comes first and takes the whole width.
  return (
    <>
      {boxes.length === 0 && (
        <p>أنشئ الخزينة أو حساب البنك من الأسفل، وسجّل فيها كل المقبوضات والمصاريف.</p>
      )}
      {chosen && (
        <BoxMovements
          box={chosen}
          boxes={boxes}
          onChoose={setChosenId}
          onChange={onChange}
          onDelete={onDelete}
          onMsg={onMsg}
        />
      )}
      {!chosen && (
        <NewBoxForm isFirst={boxes.length === 0} onChange={onChange} onCreated={setChosenId} />
      )}
      <div className="tx-cols">
        <div className="tx-stack">
          {list}
          {boxes.length > 1 && <CashTransferForm boxes={boxes} rates={rates} onChange={onChange} />}
        </div>
        <aside className="tx-stack">
          {boxes.length > 0 && <OpeningBalanceForm boxes={boxes} onChange={onChange} />}
        </aside>
      </div>
    </>
  );
}

const typeWords = { cash: "خزينة", bank: "بنك", wallet: "محفظة" };
const typeIcons = { cash: "tre", bank: "coin", wallet: "phone" };
