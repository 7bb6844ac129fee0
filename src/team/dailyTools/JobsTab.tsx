/*
 * Shows the owner's CV and a card for each job application, and turns the typed form into new
 * records. What is stored lives in tools and is replaced through change, whose callback gets the
 * current lists and returns just the fields to replace. The half-typed form and the fold of a card
 * stay in the components. A card reads the CV from the same tools, so the CV must have text before
 * a card can ask for a fit note or a letter. The answers land in fields of the job itself, where
 * they can be edited by hand.
 */
import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { JobApplication } from "../../core/records/dailyTools.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { AskButton } from "./AskButton.tsx";
import { fitQuestion, type JobForm, jobStatuses, letterQuestion, newJob } from "./jobs.ts";
import { SiteButton } from "./SiteButton.tsx";
import { ToolForm } from "./ToolForm.tsx";
import { ToolNotice } from "./ToolNotice.tsx";
import type { ToolProps } from "./toolProps.ts";
import { withAnswer, withFields, without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

/** The CV, and the jobs that the owner looks at: how they fit, a letter, and where each stands. */
export function JobsTab(props: ToolProps) {
  const { tools, change, today, setError, aiNotice } = props;
  const [form, set] = useForm<JobForm>({ t: "", co: "", link: "" });
  // Kept as it was at the start: the field must not fold away while one writes in it.
  const [isNew] = useState(!tools.cv && tools.jb.length === 0);
  // Only the title is required; company and link may stay empty. A title of three spaces trims to
  // nothing and stops here with the message. An accepted job goes to the front of the list and so
  // becomes the first card.
  const add = () => {
    if (!form.t.trim()) return setError("اكتب اسم الوظيفة.");
    // Takes away a message that an earlier try may have left.
    setError("");
    const job = newJob(form, newId("jb"), today);
    change(({ jb }) => ({ jb: [job, ...jb] }));
    set({ t: "", co: "", link: "" });
  };
  return (
    <>
      <ToolNotice>
        البرنامج مش بيدوّر على وظايف لوحده ومش بيقدّم نيابة عنك أبداً. أنت بتضيف الفرصة والرابط،
        والمساعد (لو شغّلته) بيكتب تقييم ومسودة خطاب من سيرتك، وأنت اللي تراجع وتقدّم بنفسك.
      </ToolNotice>
      <Unfold title="سيرتي الذاتية (نص)" open={isNew}>
        <StoredTextField
          label="نص السيرة الذاتية"
          placeholder="الصق أو اكتب سيرتك: الخبرات والمهارات..."
          rows={6}
          value={tools.cv}
          onCommit={(cv) => change(() => ({ cv }))}
        />
      </Unfold>
      <ToolForm label="فرصة جديدة" isFirst={tools.jb.length === 0}>
        <div className="tx-fields">
          <TextField label="الوظيفة" value={form.t} onChange={(t) => set({ t })} />
          <TextField label="الشركة" value={form.co} onChange={(co) => set({ co })} />
        </div>
        <TextField
          label="رابط التقديم"
          dir="ltr"
          inputMode="url"
          value={form.link}
          onChange={(link) => set({ link })}
        />
        <PlainButton wide onClick={add}>
          ضيف الفرصة
        </PlainButton>
      </ToolForm>
      {aiNotice}
      {tools.jb.length === 0 && <Empty title="لسه مفيش فرص. ضيف أول فرصة فوق." />}
      <div className="tx-tool-cards">
        {tools.jb.map((job) => (
          <JobCard key={job.id} {...props} job={job} />
        ))}
      </div>
    </>
  );
}

/**
 * The remaining props are the same ones that the tab got, so a card writes to the shared list by
 * itself and needs no callbacks from the tab.
 */
function JobCard({ job, ...props }: ToolProps & { job: JobApplication }) {
  const { tools, change, setError, busy, ask, canAsk } = props;
  const { id, t, co, link, st, fit, letter, d } = job;
  // Follows the details element through onToggle, so a click on the summary and an arriving answer
  // both work on the same state.
  const [isOpen, setIsOpen] = useState(false);
  // Finds the record by id in the list as it is at that moment, so a new status and an edited
  // letter can be saved one after the other without undoing each other.
  const set = (fields: Partial<JobApplication>) =>
    change(({ jb }) => ({ jb: withFields(jb, id, fields) }));
  // Asks for one of the two texts of this job. The tag joins a prefix and the id: an id of "x1"
  // gives "jfx1" for the fit note and "jlx1" for the letter. The buttons below must carry the same
  // tags, since busy holds the tag of the running request.
  const write = async (field: "fit" | "letter") => {
    if (!tools.cv.trim()) return setError("اكتب نص سيرتك الذاتية فوق الأول.");
    const answer = await (field === "fit"
      ? ask(`jf${id}`, fitQuestion(tools.cv, job))
      : ask(`jl${id}`, letterQuestion(tools.cv, job)));
    // With no answer, the stored text and the fold stay as they were.
    if (!answer) return;
    // The list is read when the answer arrives, so jobs added during the wait are kept, while job
    // is still the record from the moment of the click.
    change(({ jb }) => ({ jb: withAnswer(jb, job, field, answer) }));
    setIsOpen(true);
  };
  // The fit note and the letter go with the job, as they are fields of it.
  const remove = () => {
    if (confirmQuestion("تحذف الفرصة؟")) change(({ jb }) => ({ jb: without(jb, id) }));
  };
  return (
    <Group label={<bdi data-nolang="1">{t}</bdi>} heading actions={<Tag tone="info">{st}</Tag>}>
      <p>
        {co ? <bdi data-nolang="1">{co}</bdi> : "بدون شركة"}
        {` · اتضافت ${isoToDmy(d)}`}
      </p>
      <Chips
        label="الحالة"
        value={st}
        onChange={(status) => set({ st: status })}
        options={jobStatuses.map((status) => ({ value: status, label: status }))}
      />
      <div className="tx-actions">
        <SiteButton address={link}>افتح رابط التقديم</SiteButton>
        {canAsk && (
          <>
            <AskButton
              compact
              busy={busy}
              tag={`jf${id}`}
              wait="بيكتب..."
              onClick={() => write("fit")}
            >
              تقييم الملاءمة
            </AskButton>
            <AskButton
              compact
              busy={busy}
              tag={`jl${id}`}
              wait="بيكتب..."
              onClick={() => write("letter")}
            >
              مسودة خطاب
            </AskButton>
          </>
        )}
        <Button variant="ghost" compact onClick={remove}>
          حذف
        </Button>
      </div>
      <details
        className="tx-unfold"
        open={isOpen}
        onToggle={({ currentTarget }) => setIsOpen(currentTarget.open)}
      >
        <summary>
          <b>الملاءمة والخطاب</b>
          <Glyph n="dn" s={20} />
        </summary>
        <div className="tx-unfold-in">
          <StoredTextField
            label="ملاحظة الملاءمة"
            rows={3}
            value={fit}
            onCommit={(text) => set({ fit: text })}
          />
          <StoredTextField
            label="مسودة الخطاب"
            rows={5}
            value={letter}
            onCommit={(text) => set({ letter: text })}
          />
        </div>
      </details>
    </Group>
  );
}
