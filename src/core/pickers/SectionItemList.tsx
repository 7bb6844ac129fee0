import { useEffect, useMemo, useState } from "react";

import { Chips } from "../../kit/Chips.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { type DrugIndex, loadDrugIndex } from "../itemSections/drugIndex.ts";
import type { ItemSection } from "../records/catalogue.ts";
import {
  catalogueRows,
  drugIndexSorted,
  findRows,
  letterBar,
  type SectionRow,
} from "./sectionRows.ts";
import { Suggestion } from "./Suggestion.tsx";

interface SectionItemListProps {
  /** A section of the pool. */
  sec: ItemSection | undefined;
  /** The row with exactly this name is marked. */
  value: string;
  onPick: (name: string) => void;
}

/** The names of one section: search, first letters, and a hundred at a time. */
export function SectionItemList({ sec, value, onPick }: SectionItemListProps) {
  if (!sec) return <p className="tx-soft">اختر القسم أولا.</p>;
  if (sec.drug) return <DrugNames value={value} onPick={onPick} />;
  return <Names key={sec.id} rows={catalogueRows(sec)} value={value} onPick={onPick} />;
}

function DrugNames({ value, onPick }: Omit<SectionItemListProps, "sec">) {
  const [index, setIndex] = useState<DrugIndex | null>();
  useEffect(() => {
    let isOver = false;
    void loadDrugIndex().then((loaded) => {
      if (!isOver) setIndex(loaded);
    });
    return () => {
      isOver = true;
    };
  }, []);
  if (index === undefined) return <p className="tx-soft">جاري تحميل فهرس الأدوية…</p>;
  if (!index)
    return (
      <p role="alert" className="tx-is-out">
        فهرس الأدوية مش متاح دلوقتي. جرّب تاني بعد ما الصفحة تتحمل.
      </p>
    );
  return (
    <>
      <Names isDrugs rows={drugIndexSorted(index)} value={value} onPick={onPick} />
      <p className="tx-soft">
        أسماء تجارية من فهرس أدوية مصر (لقطة يونيو 2026). الاسم التجاري والمادة الفعالة كما في الفهرس
        (للتعريف فقط، من غير جرعات أو ادعاءات طبية). راجع الاسم بنفسك والسعر بتكتبه إنت.
      </p>
    </>
  );
}

interface NamesProps extends Omit<SectionItemListProps, "sec"> {
  rows: readonly SectionRow[];
  isDrugs?: boolean;
}

const pageSize = 100;

function Names({ rows, isDrugs = false, value, onPick }: NamesProps) {
  const [search, setSearch] = useState("");
  const [letter, setLetter] = useState("");
  const [shown, setShown] = useState(pageSize);
  const letters = useMemo(() => letterBar(rows, isDrugs), [rows, isDrugs]);
  const found = useMemo(() => findRows(rows, search, letter), [rows, search, letter]);

  return (
    <div className="tx-stack">
      {letters.length > 1 && (
        <Chips
          label="القفز بالحرف الأول"
          value={letter}
          onChange={(next) => {
            setLetter(next === letter ? "" : next);
            setShown(pageSize);
          }}
          options={[
            { value: "", label: "الكل" },
            ...letters.map((each) => ({ value: each, label: <span data-nolang="">{each}</span> })),
          ]}
        />
      )}
      <div className="tx-name">
        <TextField
          label={`بحث داخل القسم (${found.length} من ${rows.length})`}
          placeholder={isDrugs ? "اسم تجاري أو مادة فعالة (بالإنجليزي)" : "اكتب جزء من الاسم"}
          value={search}
          onChange={(text) => {
            setSearch(text);
            setShown(pageSize);
          }}
        />
        {found.length > 0 ? (
          <div className="tx-suggest">
            <ul>
              {found.slice(0, shown).map((row, place) => (
                <Suggestion
                  key={place}
                  name={row.n}
                  info={(row.s || row.g) && <DrugFacts {...row} />}
                  selected={row.n === value}
                  onClick={() => onPick(row.n)}
                />
              ))}
            </ul>
          </div>
        ) : (
          <p className="tx-soft">مفيش نتيجة. جرّب كلمة تانية أو اكتب الاسم بنفسك.</p>
        )}
        {found.length > shown && (
          <button type="button" className="tx-link" onClick={() => setShown(shown + pageSize)}>
            {`عرض المزيد (باقي ${found.length - shown})`}
          </button>
        )}
      </div>
    </div>
  );
}

const DrugFacts = ({ s, g }: SectionRow) => (
  <>
    {s && <span data-nolang="">{s}</span>}
    {g && (
      <span>
        المادة الفعالة:{" "}
        <bdi dir="ltr" data-nolang="">
          {g}
        </bdi>
      </span>
    )}
  </>
);
