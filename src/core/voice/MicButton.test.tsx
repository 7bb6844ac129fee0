import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { fakeHost } from "../../../test/fakeHosts.ts";
import { draw } from "../../kit/testPage.tsx";
import type { Tell } from "../messages.ts";
import { MicButton } from "./MicButton.tsx";

const heard = vi.fn<(text: string) => void>();
const told = vi.fn<Tell>();
const button = () => page.getByRole("button", { name: "بحث بالصوت" });
const state = () => button().element().getAttribute("data-st");
const show = (k = "", box: { text?: string; isOpen?: boolean } = {}) =>
  draw(<MicButton gem={{ k, m: "" }} text="" {...box} onText={heard} onMsg={told} />);

/** The browser's recogniser, whose events the test sends. */
function fakeSpeech() {
  const inputs: Record<string, ((event?: unknown) => void) | undefined>[] = [];
  class Input {
    start = () => {};
    stop = vi.fn<() => void>();
    abort = vi.fn<() => void>();
    constructor() {
      inputs.push(this as never);
    }
  }
  vi.stubGlobal("SpeechRecognition", Input);
  return inputs;
}

/** A microphone that waits to be allowed; answers the streams that are open. */
function fakeMicrophone() {
  const open = new Set<object>();
  let allow = () => {};
  const allowed = new Promise<void>((resolve) => (allow = resolve));
  const ask = vi.fn<() => Promise<MediaStream>>(async () => {
    await allowed;
    const stream = { getTracks: () => [{ stop: () => open.delete(stream) }] };
    open.add(stream);
    return stream as unknown as MediaStream;
  });
  vi.spyOn(navigator.mediaDevices, "getUserMedia").mockImplementation(ask);
  class Recorder {
    state = "inactive";
    mimeType = "audio/webm;codecs=opus";
    ondataavailable: (event: { data: Blob }) => void = () => {};
    onstop = () => {};
    start() {
      this.state = "recording";
    }
    stop() {
      this.state = "inactive";
      this.ondataavailable({ data: new Blob(["sound"]) });
      this.onstop();
    }
  }
  vi.stubGlobal("MediaRecorder", Recorder);
  return { open, allow: () => allow(), ask };
}

const answer = (text: string) =>
  vi.stubGlobal("fetch", () =>
    Promise.resolve(
      new Response(JSON.stringify({ candidates: [{ content: { parts: [{ text }] } }] })),
    ),
  );

afterEach(() => {
  window.fakeHost?.remove();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  heard.mockClear();
  told.mockClear();
});

test.each([
  { reply: "سكر", text: "سكر", message: "" },
  { reply: "", message: "ما سمعتش كلام. اضغط على الميكروفون واتكلم بصوت واضح." },
  {
    reply: "!ERR",
    message:
      "جهازك مفيهوش خدمة التعرف على الصوت. حدّث تطبيق Google من متجر Play وجرب تاني، أو اكتب بإيدك.",
  },
])("the phone's recogniser answers $reply", async ({ reply, text, message }) => {
  fakeHost({ kind: "android", answers: { voice: reply } });
  show();
  await button().click();
  await vi.waitFor(() => expect(state()).toBe("idle"));
  expect(heard.mock.calls).toEqual(text ? [[text]] : []);
  expect(told).toHaveBeenLastCalledWith(message);
});

test("what the browser heard stays, whatever error follows", async () => {
  const inputs = fakeSpeech();
  show("key");
  await button().click();
  expect(state()).toBe("on");
  inputs[0]!.onresult?.({ results: [[{ transcript: " زيت " }]] });
  inputs[0]!.onerror?.();
  inputs[0]!.onend?.();
  await vi.waitFor(() => expect(state()).toBe("idle"));
  expect(heard.mock.calls).toEqual([["زيت"]]);
});

test("after an error a recording takes over, once, and the recogniser's late end does not end it", async () => {
  const inputs = fakeSpeech();
  const microphone = fakeMicrophone();
  answer(" مطعم البركة ");
  show("key");
  await button().click();
  inputs[0]!.onerror?.();
  inputs[0]!.onend?.();
  await button().click(); // while the permission is asked
  microphone.allow();
  await vi.waitFor(() =>
    expect(told).toHaveBeenLastCalledWith(
      expect.objectContaining({ text: expect.stringContaining("جوجل") as string, tone: "plain" }),
    ),
  );
  expect(microphone.ask).toHaveBeenCalledTimes(1);
  await button().click();
  await vi.waitFor(() => expect(state()).toBe("idle"));
  expect([heard.mock.calls, microphone.open.size]).toEqual([[["مطعم البركة"]], 0]);
});

test.each([{ text: "زي" }, { isOpen: false }])(
  "with %j nobody is heard any more, and what is typed stays",
  async (box) => {
    vi.stubGlobal("SpeechRecognition", undefined);
    vi.stubGlobal("webkitSpeechRecognition", undefined);
    const microphone = fakeMicrophone();
    microphone.allow();
    answer("سكر");
    show("key");
    await button().click();
    await vi.waitFor(() => expect(state()).toBe("on"));
    show("key", box);
    await vi.waitFor(() => expect(state()).toBe("idle"));
    await new Promise((done) => setTimeout(done, 20));
    expect([microphone.open.size, heard.mock.calls.length]).toEqual([0, 0]);
    expect(told).toHaveBeenLastCalledWith("");
  },
);

test("leaving the screen frees the microphone, also when it is allowed later", async () => {
  vi.stubGlobal("webkitSpeechRecognition", undefined);
  const microphone = fakeMicrophone();
  show("key");
  await button().click();
  draw(null);
  microphone.allow();
  await new Promise((done) => setTimeout(done, 20));
  expect([microphone.open.size, heard.mock.calls.length]).toEqual([0, 0]);
});
