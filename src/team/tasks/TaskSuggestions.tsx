import { useContext, useMemo, useState } from "react";

import { AiConsent } from "../../core/ai/AiConsent.tsx";
import { askErrorMessage } from "../../core/ai/aiErrorMessage.ts";
import { GeminiKeyEntry, keySavedText } from "../../core/ai/GeminiKeyEntry.tsx";
import type { AiAccess, GeminiKey } from "../../core/ai/geminiRequest.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { SectionWay } from "../../core/navigation/SectionWay.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { PieceLine } from "../find/PieceLine.tsx";
import { inOrder, orderTasksWithAi, type TaskOrdering } from "./orderTasksWithAi.ts";
import { type SuggestedTask, suggestedTasks, type TaskBooks } from "./suggestedTasks.ts";

export interface TaskSuggestionsProps extends TaskBooks {
  ai: AiAccess;
  setGem: (key: GeminiKey) => void;
  canOpen: (section: SectionId) => boolean;
}

const tiers = {
  1: { label: "عاجل", tone: "out", colour: "r" },
  2: { label: "قريب", tone: "wait", colour: "o" },
  3: { label: "للمتابعة", tone: "info", colour: "b" },
} as const;

/** What the books say should be done today; each line leads to where it is done. */
export function TaskSuggestions(props: TaskSuggestionsProps) {
  const { parties, dues, chqs, inv, ai, setGem, canOpen } = props;
  const today = new Date().toDateString();
  const { count, tasks } = useMemo(
    () => suggestedTasks({ parties, dues, chqs, inv }, canOpen),
    // A page left open overnight counts its days anew.
    // oxlint-disable-next-line react/exhaustive-deps
    [parties, dues, chqs, inv, canOpen, today],
  );
  const [ordering, setOrdering] = useState<TaskOrdering>();
  return (
    <>
      <Group label="" aria-label="المهمات والأولويات" className="tx-hitlist">
        <h2>
          المهمات والأولويات <small className="tx-soft">{`${formatCount(count)} بند`}</small>
        </h2>
        <p>
          مولّدة من أرقامك المسجلة بس: تحصيلات وسداد ومواعيد، شيكات، أصناف قربت تخلص، وأرصدة قديمة.
        </p>
        <AiOrdering
          ai={ai}
          setGem={setGem}
          tasks={tasks}
          isOrdered={ordering !== undefined}
          onOrdering={setOrdering}
        />
        {ordering?.sum && (
          <Callout tone="note" title="ملخص الذكاء الاصطناعي (اقتراح مش حساب)">
            <span data-nolang="1">{ordering.sum}</span>
          </Callout>
        )}
        {tasks.length === 0 && (
          <p>مفيش مهمات دلوقتي. مفيش تحصيلات متأخرة ولا شيكات قريبة ولا أصناف ناقصة.</p>
        )}
        <Rows>
          {inOrder(tasks, ordering?.order ?? []).map((task) => (
            <TaskLine key={task.id} task={task} tip={ordering?.tips.get(task.id)} />
          ))}
        </Rows>
      </Group>
      <p className="tx-soft">
        الأرقام كلها من قيودك وبدون أي حساب من الذكاء الاصطناعي. هو بيرتّب ويصيغ بس، وكل بند بيفتح
        الشاشة المعنية.
      </p>
    </>
  );
}

interface TaskLineProps {
  task: SuggestedTask;
  tip: string | undefined;
}

function TaskLine({ task: { tier, icon, title, detail, go }, tip }: TaskLineProps) {
  const { label, tone, colour } = tiers[tier];
  const open = useContext(SectionWay)(go);
  return (
    <Row
      tone={colour}
      icon={
        <span className="tx-dot">
          <Glyph n={icon} s={22} />
        </span>
      }
      title={<PieceLine pieces={title} />}
      small={
        <>
          <PieceLine pieces={detail} />
          {tip && (
            <span className="tx-tip" data-nolang="1">
              {tip}
            </span>
          )}
        </>
      }
      end={<Tag tone={tone}>{label}</Tag>}
      onClick={open}
    />
  );
}

interface AiOrderingProps extends Pick<TaskSuggestionsProps, "ai" | "setGem"> {
  tasks: readonly SuggestedTask[];
  isOrdered: boolean;
  onOrdering: (ordering: TaskOrdering) => void;
}

function AiOrdering({ ai, setGem, tasks, isOrdered, onOrdering }: AiOrderingProps) {
  const [isBusy, setIsBusy] = useState(false);
  const [isKeySaved, setIsKeySaved] = useState(false);
  const [error, setError] = useState("");
  const order = async () => {
    setIsBusy(true);
    setError("");
    try {
      const ordering = await orderTasksWithAi(ai.gem, tasks);
      if (ordering) onOrdering(ordering);
      else setError("الذكاء الاصطناعي ما رجّعش ترتيب مفهوم. الترتيب العادي شغال.");
    } catch (failure) {
      setError(askErrorMessage(failure instanceof Error ? failure.message : ""));
    }
    setIsBusy(false);
  };
  const label = isOrdered ? "رتّب تاني بالذكاء الاصطناعي" : "رتّب بالذكاء الاصطناعي";
  return (
    <>
      {isKeySaved && <output className="tx-ai-done">{keySavedText()}</output>}
      {!ai.gem.k && (
        <Unfold title="الترتيب العادي شغال بدون إنترنت">
          <p>فعّل الترتيب والاقتراحات بالذكاء الاصطناعي بإنك تلصق مفتاح Gemini هنا.</p>
          <GeminiKeyEntry setGem={setGem} onDone={() => setIsKeySaved(true)} />
        </Unfold>
      )}
      {ai.gem.k && !ai.ok && <AiConsent ai={ai} />}
      {ai.gem.k && ai.ok && (
        <div className="tx-actions">
          <PlainButton
            variant="secondary"
            disabled={isBusy || tasks.length === 0}
            onClick={() => void order()}
          >
            <Glyph n="ai" />
            {isBusy ? "الذكاء الاصطناعي بيرتّب... (لحد 45 ثانية)" : label}
          </PlainButton>
        </div>
      )}
      {error && (
        <p className="tx-ai-err" role="alert">
          {error}
        </p>
      )}
    </>
  );
}
