import { useMemo, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { useOwnPage } from "../../core/navigation/useOwnPage.ts";
import type { Change } from "../../core/records/change.ts";
import type { DirectoryEntry } from "../../core/records/directory.ts";
import type { Document } from "../../core/records/document.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { findItemsToBuy, shortItems } from "./sourcing.ts";
import { StockLine } from "./StockLine.tsx";
import { SuppliersOfItem } from "./SuppliersOfItem.tsx";

export interface SourcingScreenProps {
  inv: readonly StockItem[];
  docs: readonly Document[];
  parties: readonly Party[];
  dir: readonly DirectoryEntry[];
  setDir: Change<DirectoryEntry[]>;
}

/** Who can deliver what runs short: by the user's own books, by his contacts, and by a search outside. */
export function SourcingScreen(props: SourcingScreenProps) {
  const { inv } = props;
  const [search, setSearch] = useState("");
  const [chosenId, setChosenId] = useState("");
  const short = useMemo(() => shortItems(inv), [inv]);
  const found = useMemo(() => findItemsToBuy(inv, search), [inv, search]);
  const chosen = findRecord(inv, chosenId);
  const close = () => setChosenId("");
  useOwnPage(chosen?.id, close);
  return (
    <>
      {chosen ? (
        <SuppliersOfItem key={chosen.id} item={chosen} {...props} onClose={close} />
      ) : (
        <>
          <Group
            label="بحث عن بضاعة"
            heading
            actions={
              <Tag tone={short.length > 0 ? "wait" : undefined}>{`${short.length} ناقص`}</Tag>
            }
          >
            <p>اختار صنف ناقص وشوف مين وردهولك قبل كده أو مين في قايمتك يقدر يوفره.</p>
            <SearchBox
              label="ابحث عن صنف"
              placeholder="ابحث عن صنف"
              value={search}
              onChange={setSearch}
            />
            {found.length > 0 && (
              <Rows>
                {found.map(({ id, name }) => (
                  <Row
                    key={id}
                    title={<span data-nolang="1">{name}</span>}
                    onClick={() => setChosenId(id)}
                  />
                ))}
              </Rows>
            )}
          </Group>
          <Group label="أصناف ناقصة" heading>
            {short.length === 0 && (
              <Empty title="مفيش أصناف تحت الحد الأدنى. حدد حد أدنى للأصناف من شاشة المخزون، أو ابحث بالاسم من فوق." />
            )}
            <Rows>
              {short.map((item) => (
                <Row
                  key={item.id}
                  title={<span data-nolang="1">{item.name}</span>}
                  small={<StockLine label="الرصيد" item={item} />}
                  end={
                    <span data-noexp>
                      <Tag tone="info">دوّر على مورد</Tag>
                    </span>
                  }
                  onClick={() => setChosenId(item.id)}
                />
              ))}
            </Rows>
          </Group>
        </>
      )}
      <div className="tx-actions">
        <SectionButton to="dir" />
        <SectionButton to="inv" />
      </div>
    </>
  );
}
