import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import { Group } from "../../kit/Group.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Answer } from "./Answer.tsx";
import { AskButton } from "./AskButton.tsx";
import { cvQuestion, feedbackQuestion, interviewQuestion, skillsQuestion } from "./jobs.ts";
import { ToolNotice } from "./ToolNotice.tsx";
import type { ToolProps } from "./toolProps.ts";
import { useForm } from "./useForm.ts";

/** Practice for an interview, advice on the CV, and what adverts ask for. */
export function InterviewTab(props: ToolProps) {
  const { tools, change, canAsk, aiNotice } = props;
  return (
    <>
      <ToolNotice>
        تدريب وتحسين بالمساعد الذكي بس لما تطلبه. مفيش بحث يومي عن وظايف ولا تقديم نيابة عنك. الفرص
        نفسها بتتسجّل في تبويب «الوظايف».
      </ToolNotice>
      {aiNotice}
      {canAsk && (
        <>
          <Practice {...props} />
          <CvAdvice {...props} />
          <AdvertSkills {...props} />
        </>
      )}
      <Group label="قايمة المهارات (بتتجمّع هنا)" heading>
        <StoredTextField
          label="قايمة المهارات"
          rows={5}
          value={tools.sk}
          onCommit={(sk) => change(() => ({ sk }))}
        />
      </Group>
    </>
  );
}

function Practice({ tools, setError, busy, ask }: ToolProps) {
  const [form, set, newest] = useForm({
    job: "",
    asked: [] as string[],
    answer: "",
    feedback: "",
  });
  const question = form.asked.at(-1) ?? "";
  const askAnother = async () => {
    const job = tools.jb.find(({ id }) => id === form.job);
    const next = await ask("iq", interviewQuestion(tools.cv, job, form.asked));
    if (next) set({ asked: [...form.asked, next], answer: "", feedback: "" });
  };
  const rate = async () => {
    if (!form.answer.trim()) return setError("اكتب إجابتك الأول.");
    const feedback = await ask("if", feedbackQuestion(question, form.answer));
    if (feedback && newest().asked === form.asked) set({ feedback });
  };
  return (
    <Group label="تدريب على مقابلة" heading>
      <SelectField
        label="الوظيفة"
        value={form.job}
        onChange={(job) => set({ job })}
        options={[
          { value: "", label: "وظيفة عامة" },
          ...tools.jb.map(({ id, t }) => ({ value: id, label: t, isName: true })),
        ]}
      />
      <AskButton busy={busy} tag="iq" wait="بيجهّز..." onClick={askAnother}>
        {question ? "سؤال تاني" : "اديني سؤال"}
      </AskButton>
      {question && (
        <>
          <b data-nolang="1">{question}</b>
          <TextField
            label="إجابتك"
            rows={4}
            value={form.answer}
            onChange={(answer) => set({ answer })}
          />
          <AskButton busy={busy} tag="if" wait="بيقيّم..." onClick={rate}>
            قيّم إجابتي
          </AskButton>
        </>
      )}
      <Answer text={form.feedback} />
    </Group>
  );
}

function CvAdvice({ tools, setError, busy, ask }: ToolProps) {
  const [{ advice }, set] = useForm({ advice: "" });
  const suggest = async () => {
    if (!tools.cv.trim()) return setError("اكتب سيرتك في تبويب الوظايف الأول.");
    const answer = await ask("cv", cvQuestion(tools.cv));
    if (answer) set({ advice: answer });
  };
  return (
    <Group label="تحسين السيرة" heading>
      <AskButton busy={busy} tag="cv" wait="بيقرا..." onClick={suggest}>
        اقترح تحسينات لسيرتي
      </AskButton>
      <Answer text={advice} />
    </Group>
  );
}

function AdvertSkills({ change, setError, busy, ask }: ToolProps) {
  const [{ advert }, set] = useForm({ advert: "" });
  const collect = async () => {
    if (!advert.trim()) return setError("الصق نص إعلان وظيفة الأول.");
    const skills = await ask("sk", skillsQuestion(advert));
    if (skills) change(({ sk }) => ({ sk: sk ? `${sk}\n${skills}` : skills }));
  };
  return (
    <Group label="المهارات المطلوبة في السوق" heading>
      <TextField
        label="الصق نص إعلان وظيفة"
        rows={4}
        value={advert}
        onChange={(text) => set({ advert: text })}
      />
      <AskButton busy={busy} tag="sk" wait="بيستخرج..." onClick={collect}>
        استخرج المهارات
      </AskButton>
    </Group>
  );
}
