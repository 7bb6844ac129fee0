import { Section } from "../../core/forms/Section.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import type { ChecklistRow } from "./handoverChecklist.ts";

export const ChecklistView = ({ rows }: { rows: readonly ChecklistRow[] }) => (
  <Section label="قائمة المراجعة قبل التسليم" heading>
    <Rows>
      {rows.map(({ ok, label, detail }) => (
        <Row
          key={label}
          title={label}
          small={detail && <WholeNumbers text={detail} />}
          end={<Tag tone={ok ? "in" : "out"}>{ok ? "سليم" : "راجع"}</Tag>}
        />
      ))}
    </Rows>
  </Section>
);
