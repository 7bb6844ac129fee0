import { type CSSProperties, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteInTwo } from "../../core/forms/DeleteInTwo.tsx";
import { MoneyField } from "../../core/forms/MoneyField.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Project, ProjectItem } from "../../core/records/settings.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { isProjectSpending, newId } from "../../core/values/ids.ts";
import { formatMoney, typedAmount, round2 } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { itemSpent, linkedLine, type Lines, spentPercent } from "./projects.ts";
import type { ChangeItem, ChangeProject } from "./ProjectView.tsx";

interface ProjectItemsProps {
  project: Project;
  lines: Lines;
  onProject: ChangeProject;
  onItem: ChangeItem;
  /** How much of the budget lies in the items. */
  allocation: string;
}

/** The budget by items: a touch on one shows its lines and its budget. */
export function ProjectItems({ project, lines, onProject, onItem, allocation }: ProjectItemsProps) {
  const [openId, setOpenId] = useState("");
  const mark = currencySymbol(project.cur);
  return (
    <Group label="توزيع البنود" heading>
      <Rows>
        {project.items.map((item) => {
          const spent = itemSpent(item, lines);
          const left = round2(item.b - spent);
          const isOpen = item.id === openId;
          // Typed anew, a purchase counts only once it is linked again. Spending is taken back by deleting it.
          const hasLost = item.l.some(
            (link) => !isProjectSpending(link.eid) && !linkedLine(link, lines),
          );
          return (
            <li key={item.id}>
              <button
                type="button"
                className={spent > item.b ? "tx-spent is-over" : "tx-spent"}
                aria-expanded={isOpen}
                onClick={() => setOpenId(isOpen ? "" : item.id)}
              >
                <b>{item.n}</b>
                <b>
                  <Sum value={formatMoney(spent)} unit={mark} />
                </b>
                <i style={{ "--w": `${spentPercent(spent, item.b)}%` } as CSSProperties} />
                <small>
                  <span>من</span> <Sum value={formatMoney(item.b)} unit={mark} />
                </small>
                <small className={left < 0 ? "tx-is-out" : undefined}>
                  <span>{left < 0 ? "تجاوز البند" : "الباقي"}</span>{" "}
                  <Sum value={formatMoney(left)} unit={mark} />
                </small>
                {hasLost && <small className="tx-whole tx-is-out">فيه قيد مش محسوب</small>}
              </button>
              {isOpen && (
                <OpenItem item={item} lines={lines} onProject={onProject} onItem={onItem} />
              )}
            </li>
          );
        })}
      </Rows>
      <p>
        <span>{allocation}</span>{" "}
        <span>المصروف بيتسحب من قيود الخزينة وحسابات الموردين الفعلية بس.</span>
      </p>
      <NewItem onAdd={(item) => onProject(({ items }) => ({ items: [...items, item] }))} />
    </Group>
  );
}

function OpenItem({
  item,
  lines,
  onProject,
  onItem,
}: Omit<ProjectItemsProps, "project" | "allocation"> & { item: ProjectItem }) {
  const remove = () =>
    void onProject(({ items }) => ({ items: items.filter(({ id }) => id !== item.id) }));
  return (
    <div className="tx-stack tx-inner">
      <MoneyField
        label="الميزانية المخصصة للبند"
        value={item.b}
        onCommit={(b) => void onItem(item.id, () => ({ b }), { isTyping: true })}
      />
      <Rows>
        {item.l.map((link) => {
          const line = linkedLine(link, lines);
          // It seems to be taken back: typed anew, the money would leave the box twice.
          const done =
            line && isProjectSpending(link.eid)
              ? "القيد لسه في الخزينة: اربطه بالبند الصح، أو احذفه من هناك."
              : undefined;
          const unlink = () =>
            void onItem(item.id, ({ l }) => ({ l: l.filter(({ id }) => id !== link.id) }), {
              done,
              forMs: 6000,
            });
          return (
            <Row
              key={link.id}
              title={line ? <span data-nolang="1">{line.text}</span> : "قيد اتحذف من الدفتر"}
              small={line ? <bdi>{line.date}</bdi> : "مش محسوب"}
              end={<bdi className="tx-n">{formatMoney(line?.amount ?? 0)}</bdi>}
              endSmall={
                <Button variant="ghost" compact onClick={unlink}>
                  فك الربط
                </Button>
              }
            />
          );
        })}
      </Rows>
      {item.l.length === 0 && (
        <div className="tx-actions">
          <DeleteInTwo label="حذف البند" onDelete={remove} />
        </div>
      )}
    </div>
  );
}

function NewItem({ onAdd }: { onAdd: (item: ProjectItem) => boolean }) {
  const [form, setForm] = useState({ n: "", b: "" });
  const n = form.n.trim();
  const add = () => {
    const b = round2(Math.max(0, typedAmount(form.b)));
    if (onAdd({ id: newId("pi"), n, b, l: [] })) setForm({ n: "", b: "" });
  };
  return (
    <details className="tx-unfold">
      <summary>
        <Glyph n="plus" s={20} />
        <b>بند جديد</b>
      </summary>
      <div className="tx-stack">
        <div className="tx-fields">
          <TextField
            label="اسم البند"
            placeholder="مثال: تشطيبات، كهرباء"
            value={form.n}
            onChange={(text) => setForm({ ...form, n: text })}
          />
          <NumberField
            label="الميزانية (اختياري)"
            value={form.b}
            onChange={(text) => setForm({ ...form, b: text })}
          />
        </div>
        <div className="tx-actions">
          <Button variant="secondary" disabled={!n || isUnclearNumber(form.b)} onClick={add}>
            إضافة البند
          </Button>
        </div>
      </div>
    </details>
  );
}
