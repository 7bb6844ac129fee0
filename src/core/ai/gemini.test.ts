/*
 * The Gemini calls run here against a scripted `fetch`, or a scripted host, under a fake clock.
 * `fakeService` plays the answers, `outcome` drives the clock past the waits and reports the
 * result with the seconds it took, and `modelsAsked` shows who was asked in which order. The cache
 * of `askGemini` belongs to its module and outlives a test, so tests that use it ask questions of
 * their own.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { fakeHost } from "../../../test/fakeHosts.ts";
import { aiErrorMessage } from "./aiErrorMessage.ts";
import { aiNumberText } from "./aiNumberText.ts";
import { askGemini, callGemini } from "./gemini.ts";
import type { GeminiKey } from "./geminiRequest.ts";

/**
 * The spaces around the key are deliberate: only the trimmed `secret` may be sent.
 */
const key: GeminiKey = { k: " AIza-secret-key-of-the-user ", m: "" };
const secret = key.k.trim();

/**
 * Several texts become parts of one candidate, which the reader has to join.
 */
const reply = (...texts: string[]) =>
  JSON.stringify({ candidates: [{ content: { parts: texts.map((text) => ({ text })) } }] });

/** Answers the questions in turn with a status or a body; the last answer repeats. */
function fakeService(...answers: (number | string)[]) {
  const service = vi.fn<
    (address: string, request: { headers: object; body: string }) => Promise<Response>
  >(() => {
    // The last answer is never shifted out, so `[503, 503, reply]` gives two failures and then the
    // reply for good.
    const answer = (answers.length > 1 ? answers.shift() : answers[0]) ?? 200;
    const [body, status] = typeof answer === "string" ? [answer, 200] : ["{}", answer];
    // Built anew for each call, because a Response body can be read only once.
    return Promise.resolve(new Response(body, { status }));
  });
  vi.stubGlobal("fetch", service);
  return service;
}

/**
 * The model stands only in the address; the request body does not name it.
 */
const modelsAsked = (service: ReturnType<typeof fakeService>) =>
  service.mock.calls.map(([address]) => /models\/(.*):generateContent$/.exec(address)?.[1]);

/** What a promise comes to, and after how many seconds. */
async function outcome(promise: Promise<unknown>) {
  const start = Date.now();
  // Both handlers are attached before the clock moves, or a rejection on the way would count as
  // unhandled.
  const settled = promise.then(
    (value) => ({ value, seconds: (Date.now() - start) / 1000 }),
    (error: Error) => ({ error: error.message, seconds: (Date.now() - start) / 1000 }),
  );
  // Ten minutes outlast the retries and the 45-second limit, and the async form lets promises
  // continue between timers. The clock stays there, so answers cached before are stale afterwards.
  await vi.advanceTimersByTimeAsync(600_000);
  return settled;
}

// Each test starts at the same instant, so an answer cached by an earlier one can still look
// fresh.
beforeEach(() => {
  vi.useFakeTimers({ now: Date.UTC(2026, 2, 5) });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const usual = "gemini-flash-latest";
const lite = "gemini-flash-lite-latest";

// Every busy answer costs 1.5 seconds, the last try included: two 503 make 3 seconds, four 429
// make 6. A 403 is not repeated on the same model, but the next one is still asked, without a
// wait.
test.each([
  {
    title: "an answer",
    answers: [reply('{"a"', ":1}")],
    value: { a: 1 },
    seconds: 0,
    models: [usual],
  },
  {
    title: "an answer wrapped like code",
    answers: [reply('```JSON\n{"a":1}\n```  \n')],
    value: { a: 1 },
    seconds: 0,
    models: [usual],
  },
  {
    title: "a busy model, then the next one",
    answers: [503, 503, reply("[]")],
    value: [],
    seconds: 3,
    models: [usual, usual, lite],
  },
  { title: "a refused key", answers: [403], error: "gem_403", seconds: 0, models: [usual, lite] },
  {
    title: "no room anywhere",
    answers: [429],
    error: "gem_429",
    seconds: 6,
    models: [usual, usual, lite, lite],
  },
  { title: "no candidate", answers: ["{}"], error: "empty", seconds: 0, models: [usual] },
  { title: "an empty body", answers: ["null"], error: "empty", seconds: 0, models: [usual] },
])("the service gives $title", async ({ answers, models, value, error, seconds }) => {
  const service = fakeService(...answers);
  // `toEqual` ignores undefined properties, so a row names either a value or an error.
  expect(await outcome(callGemini("", key, "Hello"))).toEqual({ value, error, seconds });
  expect(modelsAsked(service)).toEqual(models);
});

// The first fails as the service's JSON, the other two as the JSON that the model wrote.
test.each(["<html>Not found</html>", reply("I am sorry"), reply('{"a":')])(
  "nonsense is a failure: %s",
  async (answer) => {
    fakeService(answer);
    const { error } = (await outcome(callGemini("", key, "Hello"))) as { error: string };
    // The parser's message is no known code, so the general text has to appear.
    expect(aiErrorMessage(error)).toContain("تعذرت القراءة بالذكاء الاصطناعي");
  },
);

test("the key travels in a header only, the photo behind the instruction", async () => {
  const service = fakeService(reply("{}"));
  // Without an instruction of its own the call falls back to `documentReadingPrompt`.
  await outcome(callGemini("/9j/photo", { ...key, m: lite }));
  const [address, { headers, body }] = service.mock.calls[0]!;
  expect(headers).toMatchObject({ "x-goog-api-key": secret });
  expect(address + body).not.toContain(secret);
  expect(JSON.parse(body)).toEqual({
    contents: [
      {
        parts: [
          { text: expect.stringContaining("Return ONLY one JSON object") as string },
          { inline_data: { mime_type: "image/jpeg", data: "/9j/photo" } },
        ],
      },
    ],
    generationConfig: { response_mime_type: "application/json", temperature: 0 },
  });
});

test("no error text quotes the key", async () => {
  // A rejected `fetch` is not retried, hence 0 seconds below.
  vi.stubGlobal("fetch", () => Promise.reject(new TypeError(`"${secret}" is no header value`)));
  expect(await outcome(callGemini("", key, "Hello"))).toEqual({
    error: '"…" is no header value',
    seconds: 0,
  });
});

test("a service that never answers is given up after 45 seconds, and a late answer is dropped", async () => {
  let answer = (_response: Response) => {};
  vi.stubGlobal("fetch", () => new Promise<Response>((resolve) => (answer = resolve)));
  expect(await outcome(askGemini(key, "slow"))).toEqual({ error: "timeout", seconds: 45 });
  // Were this late answer cached, the next call would give 1 without asking the service.
  answer(new Response(reply("1")));
  const service = fakeService(reply("2"));
  expect(await outcome(askGemini(key, "slow"))).toMatchObject({ value: 2 });
  expect(service).toHaveBeenCalledOnce();
});

test("the same question is sent once in five minutes, a failed one again", async () => {
  // A 400 moves on to the second model, so the first question uses up both failures and the third
  // request succeeds.
  const service = fakeService(400, 400, reply('"yes"'));
  // Awaited without `outcome`, which would move the clock past the five minutes; a 400 brings no
  // wait.
  await expect(askGemini(key, "twice")).rejects.toThrow("gem_400");
  expect(await askGemini(key, "twice")).toBe("yes");
  vi.advanceTimersByTime(299_000);
  expect(await askGemini(key, "twice")).toBe("yes");
  expect(service).toHaveBeenCalledTimes(3);
  // At exactly 300 seconds the answer is no longer fresh and is asked for again. Another model is
  // another question, which makes the fifth request.
  vi.advanceTimersByTime(1000);
  await askGemini(key, "twice");
  await askGemini({ ...key, m: lite }, "twice");
  expect(service).toHaveBeenCalledTimes(5);
});

test("in the app the host asks, and goes on to the next model only when one is busy", async () => {
  // Present only to show that `fetch` stays unused while a host is there.
  const service = fakeService(500);
  // "OVERLOADED" counts as busy whatever its case and leads to the second model; "not valid" ends
  // the second call after one.
  const answers: Record<string, unknown>[] = [
    { ok: false, err: "The model is OVERLOADED" },
    { ok: true, text: reply('{"a":1}') },
    { ok: false, err: `API key ${secret} not valid` },
  ];
  const host = fakeHost({ kind: "android", answers: { gem: () => answers.shift() } });
  expect(await outcome(callGemini("", key, "Hello"))).toMatchObject({ value: { a: 1 } });
  expect(await outcome(callGemini("", key, "Hello"))).toMatchObject({
    error: "API key … not valid",
  });
  host.remove();
  const sent = host.calls.map(([, , args]) => JSON.parse(String(args)) as Record<string, string>);
  expect(sent.map(({ model }) => model)).toEqual([usual, lite, usual]);
  expect(sent[0]?.key).toBe(secret);
  expect(service).not.toHaveBeenCalled();
});

// The number 0 is kept, but the text "0" gives an empty field, because `aiNumberText` takes a
// parsed 0 as no number.
test.each([
  [12.5, "12.5"],
  [0, "0"],
  ["0", ""],
  ["1,250 ج", "1250"],
  ["١٢٫٥", "12.5"],
  ["abc", ""],
  [Number.NaN, ""],
  [null, ""],
  [{}, ""],
])("the number %o of an answer stands as %o in its field", (value, text) => {
  expect(aiNumberText(value)).toBe(text);
});
