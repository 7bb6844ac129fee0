import { useCallback, useMemo, useState } from "react";

import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import { SearchBox } from "../../core/forms/SearchBox.tsx";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { useStartOfDay } from "../../core/values/useToday.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { DueAlertPanel } from "./DueAlertPanel.tsx";
import {
  daysLeft,
  dueFigures,
  type DueFilter,
  type DueView,
  orderedDues,
  selectedDues,
} from "./dueBook.ts";
import type { ChangeDues } from "./dueChanges.ts";
import { DueRow } from "./DueRow.tsx";
import { DueSums } from "./DueSums.tsx";
import { InstalmentPlans } from "./InstalmentPlans.tsx";
import { NewDue } from "./NewDue.tsx";
import { ReminderSettings, type ReminderSettingsProps } from "./ReminderSettings.tsx";
import { ShareBar } from "./ShareBar.tsx";

export interface DueBookScreenProps extends ReminderSettingsProps {
  dues: readonly Due[];
  setDues: ChangeDues;
  parties: readonly Party[];
  /** Marks a due done, with or without an entry in the account. */
  onCollect: (due: Due, isPosted: boolean) => boolean;
  setPhone: (partyId: string, phone: string) => boolean;
  ai: AiAccess;
}

const views: { value: DueView; label: string }[] = [
  { value: "p", label: "القادمة" },
  { value: "d", label: "اللي تمت" },
];
const sides: { value: DueFilter; label: string }[] = [
  { value: "all", label: "الكل" },
  { value: "in", label: "لينا" },
  { value: "out", label: "علينا" },
];

/** Who has to pay when, and whom we have to pay. */
export function DueBookScreen(props: DueBookScreenProps) {
  const { dues, setDues, parties, onCollect, onMsg, setPhone, ai } = props;
  const [view, setView] = useState<DueView>("p");
  const [filter, setFilter] = useState<DueFilter>("all");
  const [search, setSearch] = useState("");
  const [openId, setOpenId] = useState("");

  // A page left open overnight counts its days anew.
  const day = useStartOfDay();
  const figures = useMemo(() => dueFigures(dues, new Date(day)), [dues, day]);
  const ordered = useMemo(() => orderedDues(dues, view), [dues, view]);
  const shown = useMemo(() => {
    const query = { filter: view === "p" ? filter : "all", search } as const;
    return selectedDues(ordered, parties, query, new Date(day));
  }, [ordered, parties, view, filter, search, day]);

  const toggle = useCallback((id: string) => setOpenId((open) => (open === id ? "" : id)), []);
  const row = useCallback(
    (due: Due) => (
      <DueRow
        key={due.id}
        due={due}
        parties={parties}
        days={daysLeft(due, new Date(day))}
        isOpen={due.id === openId}
        onToggle={toggle}
        setDues={setDues}
        onCollect={onCollect}
        ai={ai}
      />
    ),
    [parties, day, openId, toggle, setDues, onCollect, ai],
  );
  const showOnly = (chip: DueFilter) => {
    setView("p");
    setFilter(view === "p" && filter === chip ? "all" : chip);
  };
  const showPlan = (partyName: string) => {
    setView("p");
    setFilter("all");
    setSearch(partyName);
  };
  return (
    <>
      <Hero
        low
        top={
          <>
            <h2>دفتر المواعيد</h2>
            <span>{`${figures.share}% اتنفذ`}</span>
          </>
        }
        label="لينا (متوقع تحصيله)"
        value={<DueSums sums={figures.in} />}
        parts={[{ label: "علينا (مطلوب سداده)", value: <DueSums sums={figures.out} /> }]}
      >
        <ShareBar done={figures.share} all={100} />
      </Hero>
      <Chips
        label="مواعيد محتاجة متابعة"
        value={view === "p" ? filter : "all"}
        onChange={showOnly}
        options={[
          { value: "late", label: "متأخر", count: figures.late, bad: figures.late > 0 },
          { value: "today", label: "النهاردة", count: figures.today },
          { value: "week", label: "الأسبوع ده", count: figures.week },
        ]}
      />
      <div className="tx-cols">
        <div className="tx-stack">
          <InstalmentPlans dues={dues} parties={parties} onShow={showPlan} />
          <Group label="المواعيد" heading>
            <div className="tx-filters">
              <SearchBox
                label="بحث بالاسم أو الملاحظة"
                placeholder="بحث بالاسم أو الملاحظة"
                value={search}
                onChange={setSearch}
              />
              <div className="tx-fields is-pair tx-due-filter">
                <Segments label="عرض" value={view} onChange={setView} options={views} />
                {view === "p" && (
                  <Segments
                    label="تصفية"
                    value={filter === "in" || filter === "out" ? filter : "all"}
                    onChange={setFilter}
                    options={sides}
                  />
                )}
              </div>
            </div>
            {shown.length > 0 ? (
              <div className="tx-dues">
                <LongList items={shown} render={row} waits />
              </div>
            ) : (
              <Empty
                title={view === "p" ? "مفيش مواعيد بالشكل ده." : "لسه مفيش مواعيد اتسجلت كمنتهية."}
              />
            )}
          </Group>
        </div>
        <div className="tx-stack">
          <NewDue parties={parties} setDues={setDues} setPhone={setPhone} isQuiet={openId !== ""} />
          <ReminderSettings {...props} />
          <DueAlertPanel onMsg={onMsg} />
        </div>
      </div>
    </>
  );
}
