import { useDeferredValue, useMemo, useState } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Project } from "../../core/records/settings.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { type LinkCandidate, linkCandidates, type Lines } from "./projects.ts";
import type { ChangeItem } from "./ProjectView.tsx";

interface ProjectLinksProps {
  project: Project;
  projects: readonly Project[];
  lines: Lines;
  onItem: ChangeItem;
}

/** For spending that stands in the books already. The books are searched only while this is open. */
export function ProjectLinks(props: ProjectLinksProps) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <details
      className="tx-group tx-unfold"
      onToggle={({ currentTarget }) => setIsOpen(currentTarget.open)}
    >
      <summary>
        <b>ربط قيد موجود بالفعل على بند</b>
        <Glyph n="dn" s={20} />
      </summary>
      {isOpen && <Candidates {...props} />}
    </details>
  );
}

function Candidates({ project, projects, lines, onItem }: ProjectLinksProps) {
  const [itemId, setItemId] = useState("");
  const [search, setSearch] = useState("");
  const wanted = useDeferredValue(search);
  const { cash, parties } = lines;
  const candidates = useMemo(
    () => linkCandidates(project, projects, { cash, parties }, wanted),
    [project, projects, cash, parties, wanted],
  );
  const link = ({ link: line }: LinkCandidate) =>
    void onItem(itemId, ({ l }) => ({ l: [...l, { id: newId("pl"), ...line }] }));
  return (
    <div className="tx-stack">
      <SelectField
        label="البند"
        value={itemId}
        onChange={setItemId}
        options={[
          { value: "", label: "اختار البند الأول." },
          ...project.items.map(({ id, n }) => ({ value: id, label: n })),
        ]}
      />
      <TextField
        label="بحث في القيود"
        placeholder="اسم مورد أو بيان"
        value={search}
        onChange={setSearch}
      />
      {candidates.length === 0 && <p>مفيش قيود صرف أو توريد متاحة بنفس العملة.</p>}
      <Rows>
        {candidates.map((candidate) => (
          <Row
            key={candidate.link.ref + candidate.link.eid}
            title={<span data-nolang="1">{candidate.text}</span>}
            small={<span data-nolang="1">{candidate.place}</span>}
            end={<bdi className="tx-n">{formatMoney(candidate.amount)}</bdi>}
            onClick={itemId ? () => link(candidate) : undefined}
          />
        ))}
      </Rows>
    </div>
  );
}
