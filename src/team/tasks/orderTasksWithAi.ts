import { askGemini } from "../../core/ai/gemini.ts";
import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { piecesText } from "../find/findHit.ts";
import type { SuggestedTask } from "./suggestedTasks.ts";

/** What the AI makes of the tasks: their order, a sentence about the day, and a tip for some of them. */
export interface TaskOrdering {
  order: string[];
  sum: string;
  tips: ReadonlyMap<string, string>;
}

const sentTasks = 25;

/** Undefined when the answer holds no order. The AI orders and phrases; it changes no figure. */
export const orderTasksWithAi = async (key: GeminiKey, tasks: readonly SuggestedTask[]) =>
  readTaskOrdering(await askGemini(key, taskPrompt(tasks.slice(0, sentTasks))), tasks);

const taskPrompt = (tasks: readonly SuggestedTask[]) =>
  `The owner of a trading business between Egypt and Kuwait decides what to do first today. The tasks below were made from his real accounting data.
Do not compute anything. Do not add or change any number, name or amount. Only:
- order the task ids from the most to the least important for today,
- write a summary of the day in one Egyptian Arabic sentence without numbers,
- give a very short practical suggestion in Egyptian Arabic, without numbers, for up to 5 tasks.
Return ONLY JSON: {"order":["id",...],"summary":"...","tips":{"id":"..."}}

TASKS:
${JSON.stringify(
  tasks.map(({ id, tier, title, detail }) => ({
    id,
    urgent: tier === 1,
    title: piecesText(title),
    detail: piecesText(detail),
  })),
)}`;

export function readTaskOrdering(
  answer: unknown,
  tasks: readonly SuggestedTask[],
): TaskOrdering | undefined {
  const known = new Set(tasks.map(({ id }) => id));
  const { order, summary, tips } = (answer ?? {}) as Record<string, unknown>;
  const kept = Array.isArray(order) ? order.map(String).filter((id) => known.has(id)) : [];
  if (kept.length === 0) return undefined;
  return {
    order: [...new Set(kept)],
    sum: typeof summary === "string" ? summary.slice(0, 300) : "",
    tips: new Map(
      Object.entries(tips ?? {})
        .filter((tip): tip is [string, string] => known.has(tip[0]) && typeof tip[1] === "string")
        .map(([id, tip]) => [id, tip.slice(0, 160)]),
    ),
  };
}

/** In the AI's order; what it left out follows as it stood. */
export function inOrder(tasks: readonly SuggestedTask[], order: readonly string[]) {
  const places = new Map(order.map((id, place) => [id, place]));
  const placeOf = ({ id }: SuggestedTask) => places.get(id) ?? order.length;
  return [...tasks].sort((a, b) => placeOf(a) - placeOf(b));
}
