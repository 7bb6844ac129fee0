import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import type { Along } from "../../core/records/change.ts";
import type { Project, ProjectItem } from "../../core/records/settings.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { replaceRecords } from "../../core/values/recordIndex.ts";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { ProjectExpense } from "./ProjectExpense.tsx";
import { ProjectItems } from "./ProjectItems.tsx";
import { ProjectLinks } from "./ProjectLinks.tsx";
import { projectTotals } from "./projects.ts";
import type { ProjectsScreenProps } from "./ProjectsScreen.tsx";
import { ProjectTasks } from "./ProjectTasks.tsx";

interface ProjectViewProps extends ProjectsScreenProps {
  project: Project;
  onClose: () => void;
}

export type ChangeProject = (
  change: (newest: Project) => Partial<Project>,
  along?: Along,
) => boolean;
export type ChangeItem = (
  itemId: string,
  change: (newest: ProjectItem) => Partial<ProjectItem>,
  along?: Along,
) => boolean;

export function ProjectView(props: ProjectViewProps) {
  const { project, prjs, setPrjs, cash, parties, onSpend, onClose } = props;
  const { id, name, cur, budget, dl } = project;
  const lines = { cash, parties };
  const { spent, left, free } = projectTotals(project, lines);
  const mark = currencySymbol(cur);

  const change: ChangeProject = (edit, along) =>
    setPrjs((list) => {
      const newest = list.find((other) => other.id === id);
      return newest ? replaceRecords(list, [{ ...newest, ...edit(newest) }]) : list;
    }, along);
  const changeItem: ChangeItem = (itemId, edit, along) =>
    change(
      ({ items }) => ({
        items: items.map((item) => (item.id === itemId ? { ...item, ...edit(item) } : item)),
      }),
      along,
    );
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        <Hero
          top={
            <>
              <h2 data-nolang="1">{name}</h2>
              {dl && <small>{`التسليم ${isoToDmy(dl)}`}</small>}
            </>
          }
          label={left < 0 ? "تجاوز الميزانية" : "الباقي"}
          value={<span className={left < 0 ? "tx-is-out" : undefined}>{formatMoney(left)}</span>}
          unit={mark}
          parts={[
            { label: "المصروف (من القيود)", value: formatMoney(spent), unit: mark, share: spent },
            {
              label: "مبلغ البداية",
              value: formatMoney(budget),
              unit: mark,
              share: spent > 0 && left > 0 ? left : undefined,
              isWhole: true,
            },
          ]}
        />
        <ProjectItems
          project={project}
          lines={lines}
          onProject={change}
          onItem={changeItem}
          allocation={allocationText(free, mark)}
        />
      </div>
      <aside className="tx-stack">
        <ProjectExpense
          project={project}
          boxes={cash.filter((box) => box.cur === cur)}
          onSpend={(expense) => onSpend(id, expense)}
        />
        <ProjectTasks project={project} onProject={change} />
        <ProjectLinks project={project} projects={prjs} lines={lines} onItem={changeItem} />
        <DeleteProject
          onDelete={(why) => {
            const deletion = {
              what: `حذف مشروع ${name}`.trim(),
              why,
              done: "اتحذف المشروع. القيود في الخزينة والدفاتر زي ما هي.",
              forMs: 3000,
            };
            if (setPrjs((list) => list.filter((other) => other.id !== id), deletion)) onClose();
          }}
        />
        <Button variant="ghost" onClick={onClose}>
          رجوع للمشاريع
        </Button>
      </aside>
    </div>
  );
}

function allocationText(free: number, mark: string): string {
  if (free > 0) return `لسه ${formatMoney(free)} ${mark} من المبلغ مش موزع على بنود.`;
  return free < 0
    ? `البنود مجموعها زاد عن مبلغ البداية بـ ${formatMoney(free)} ${mark}.`
    : "المبلغ كله موزع على البنود.";
}

function DeleteProject({ onDelete }: { onDelete: (reason: string) => void }) {
  const [isAsking, setIsAsking] = useState(false);
  return isAsking ? (
    <Group label="حذف المشروع" heading>
      <p>المشروع مش بينزل سلة المحذوفات: بعد الحذف مش هيرجع.</p>
      <DeleteReasonPrompt onOk={onDelete} onNo={() => setIsAsking(false)} />
    </Group>
  ) : (
    <div className="tx-actions">
      <Button variant="danger" onClick={() => setIsAsking(true)}>
        حذف المشروع
      </Button>
    </div>
  );
}
