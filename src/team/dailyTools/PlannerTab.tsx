/*
 * Plans tasks and appointments around today. On each render the one list tools.tk is split into
 * late, current and coming rows, and the week report is worked out from the same list. Adding,
 * ticking, deleting and moving write to tk through change, and the groups and the progress bar
 * follow with the next render. No second copy of the plan has to be kept in step.
 */
import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { shownDate } from "../../core/forms/dateTexts.ts";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { PlannerTask } from "../../core/records/dailyTools.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Progress } from "../../kit/Progress.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TaskRow } from "../../kit/TaskRow.tsx";
import { PickChip } from "./PickChip.tsx";
import { dayPlan, emptyTaskForm, isLeft, moveToTomorrow, newTask, weekReport } from "./planner.ts";
import { ToolNotice } from "./ToolNotice.tsx";
import type { ToolProps } from "./toolProps.ts";
import { toolWord } from "./toolWord.ts";
import { withFields, without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

/** Tasks and appointments: today's plan, what is late, and the coming week. */
export function PlannerTab(props: ToolProps) {
  const { tools, change, today, setStatus } = props;
  // The parts are derived and not stored, so a task changes its group by itself when its fields or
  // today change.
  const { late, now, next } = dayPlan(tools.tk, today);
  const week = weekReport(tools.tk, today);

  // The count comes first because the question and the final status both name it: with three tasks
  // left, both say 3. With none, a status line says so and no question is asked. A refusal leaves
  // the list untouched.
  const moveRest = () => {
    const count = tools.tk.filter(isLeft(today)).length;
    if (count === 0) return setStatus("مفيش مهام متبقية لإعادة جدولتها.");
    if (!confirmQuestion(`تنقل ${count} مهمة متبقية ليوم بكرة؟`)) return;
    // Works on the list as it is now, by way of change, and not on the one that was counted.
    change(({ tk }) => ({ tk: moveToTomorrow(tk, today) }));
    setStatus(`اتنقلت ${count} مهمة ليوم بكرة.`);
  };
  // Shared by the late, current and coming groups, so a row looks and acts the same in each of
  // them.
  const taskList = (tasks: readonly PlannerTask[]) => (
    <Rows>
      {tasks.map((task) => (
        <Task key={task.id} task={task} today={today} change={change} />
      ))}
    </Rows>
  );
  return (
    <>
      <ToolNotice>
        المخطط ده جوه البرنامج بس. مش بيتربط بتقويم جوجل ولا بأي تقويم تاني إلا لو أنت وافقت وطلبت ده
        بنفسك، ومفيش تنبيهات بتتبعت لحد.
      </ToolNotice>
      <div className="tx-cols">
        <div className="tx-stack">
          <NewTask {...props} />
          <Group label={`خطة النهارده (${isoToDmy(today)})`} heading>
            {late.length > 0 && (
              <>
                <small className="tx-late">متأخرة من قبل كده</small>
                {taskList(late)}
              </>
            )}
            {late.length > 0 && now.length > 0 && <hr />}
            {now.length > 0 && taskList(now)}
            {late.length + now.length === 0 && <p>مفيش حاجة النهارده. استمتع!</p>}
            <PlainButton variant="secondary" wide onClick={moveRest}>
              آخر اليوم: انقل المتبقي لبكرة
            </PlainButton>
          </Group>
        </div>
        <div className="tx-stack">
          {next.length > 0 && (
            <Group label="الأسبوع الجاي" heading>
              {taskList(next)}
            </Group>
          )}
          <Group label="تقرير الأسبوع" heading>
            <p>{`من ${isoToDmy(week.from)} لحد ${isoToDmy(week.to)}`}</p>
            <Progress
              label={
                <>
                  <b>{week.done}</b> من <b>{week.all}</b> {`اتخلّصوا (${week.percent}%)`}
                </>
              }
              value={week.percent}
            />
          </Group>
        </div>
      </div>
    </>
  );
}

/**
 * The form is separate from the tab's lists: typing changes just this state, and the plan changes
 * when the task is added.
 */
function NewTask({ change, today, setError }: ToolProps) {
  const [form, set] = useForm(emptyTaskForm);
  const add = () => {
    if (!form.t.trim()) return setError("اكتب المهمة أو الموعد.");
    setError("");
    const task = newTask(form, newId("tk"), today);
    // Adds at the end of the list, unlike the other tabs, which put new records at the front.
    change(({ tk }) => ({ tk: [...tk, task] }));
    // Clears the title and the time only. The day and the kind stay, so several appointments for
    // one day can be entered without choosing them again.
    set({ t: "", tm: "" });
  };
  // The chip needs a day to name. A date that was not touched is undefined, and a cleared date
  // input gives an empty string; both count as today here.
  const day = form.d || today;
  return (
    <Group label="مهمة أو موعد جديد" heading>
      <form
        className="tx-add-line"
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and reload the page. The form
          // element is there so that Enter adds the task as the button does.
          event.preventDefault();
          add();
        }}
      >
        <input
          className="tx-input"
          dir={form.t ? "auto" : undefined}
          autoComplete="off"
          aria-label="إيه هو؟"
          placeholder="إيه هو؟"
          value={form.t}
          onChange={({ target }) => set({ t: target.value })}
        />
        <PlainButton type="submit">ضيف</PlainButton>
      </form>
      <div className="tx-chips">
        {[false, true].map((ap) => (
          <button
            key={String(ap)}
            type="button"
            className="tx-chip"
            aria-pressed={form.ap === ap}
            onClick={() => set({ ap })}
          >
            {kindOf({ ap })}
          </button>
        ))}
        <PickChip
          type="date"
          label={toolWord("اليوم")}
          value={form.d ?? today}
          onChange={(d) => set({ d })}
          shown={day === today ? "النهاردة" : shownDate(day)}
        />
        <PickChip
          type="time"
          label="الساعة (اختياري)"
          value={form.tm}
          onChange={(tm) => set({ tm })}
          shown={form.tm || "الساعة"}
        />
      </div>
    </Group>
  );
}

/**
 * Takes just the two tool props that a row uses, so a row does not depend on the rest.
 */
interface TaskProps extends Pick<ToolProps, "change" | "today"> {
  task: PlannerTask;
}

/**
 * A dn of 0 means open; any other number means done and is the time of the tick in milliseconds.
 * Ticking turns 0 into Date.now(), and a second touch sets it back to 0, which forgets the time.
 * The day is shown only when it differs from today, so a late task shows which day it belongs to.
 */
const Task = ({ task: { id, t, d, tm, ap, dn }, today, change }: TaskProps) => (
  <TaskRow
    title={
      <bdi data-nolang="1">
        <WholeNumbers text={t} />
      </bdi>
    }
    small={
      <>
        {kindOf({ ap })}
        {d !== today && ` · ${isoToDmy(d)}`}
      </>
    }
    isDone={dn !== 0}
    tickLabels={["خلّصت", "رجّع المهمة"]}
    onToggle={() => change(({ tk }) => ({ tk: withFields(tk, id, { dn: dn ? 0 : Date.now() }) }))}
    end={
      <>
        {tm && <time>{tm}</time>}
        <Button
          variant="ghost"
          className="tx-x"
          needs="delete"
          aria-label="حذف"
          onClick={() => change(({ tk }) => ({ tk: without(tk, id) }))}
        >
          <Glyph n="x" s={20} />
        </Button>
      </>
    }
  />
);

/**
 * Asks for ap alone, so the form's chips can call it with a bare value and the rows with their
 * task's, and both show the same words. It may stand below its users because they call it while
 * rendering, after the module has loaded.
 */
const kindOf = ({ ap }: Pick<PlannerTask, "ap">) => (ap ? toolWord("موعد") : "مهمة");
