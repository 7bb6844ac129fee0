import type { GeminiKey } from "../ai/geminiRequest.ts";
import { hasAndroidSave, hostWindow } from "../host/host.ts";
import { nextVoiceReply } from "../host/nativeCallbacks.ts";
import { type Tell, underWay } from "../messages.ts";
import { hasSpeechInput, newSpeechInput } from "./dictation.ts";
import { transcribeAudio } from "./transcribeAudio.ts";

/** "on" while somebody is heard, "busy" while a recording becomes text. */
export type VoiceState = "idle" | "on" | "busy";

export interface VoiceEvents {
  onState: (state: VoiceState) => void;
  onText: (text: string) => void;
  /** "" takes the last message away. */
  onMsg: Tell;
}

/** One attempt to hear the user. */
export interface Attempt {
  /** The user is done: what was heard until now counts. */
  stop: () => void;
  /** Nobody waits for it any more: the microphone is free, and nothing is told. */
  leave: () => void;
}

const longestMs = 10_000;

/** The phone has one recogniser: who asks for it next takes it from the one before. */
let onPhone: (() => void) | undefined;

/**
 * Hears one utterance: by the phone's recogniser, else by the browser's, else by a recording that Google writes down
 * with the user's key. All that an ended attempt still brings is dropped.
 */
export function listen(gem: GeminiKey | undefined, events: VoiceEvents): Attempt {
  let isOver = false;
  let isStopped = false;
  /** The user is being asked for his microphone: a tap means nothing yet. */
  let isStarting = false;
  let stop = () => {};
  let free = () => {};
  const end = (message?: string) => {
    if (isOver) return;
    isOver = true;
    events.onState("idle");
    if (message !== undefined) events.onMsg(message);
  };

  events.onMsg("");
  const phone = hostWindow.tabrixAndroid;
  if (phone?.voice) listenByPhone(() => phone.voice!("ar-EG"));
  else if (hasSpeechInput() && !hasAndroidSave()) listenByBrowser();
  else void record();

  return {
    stop: () => {
      if (isStarting) return;
      isStopped = true;
      stop();
    },
    leave: () => {
      isOver = true;
      free();
    },
  };

  function listenByPhone(start: () => void): void {
    onPhone?.();
    onPhone = () => end();
    events.onState("on");
    const answer = (reply: string) => {
      onPhone = undefined;
      if (isOver) return;
      if (reply === "!ERR") {
        if (gem?.k) void record();
        else end(noRecogniser);
      } else if (reply) {
        end();
        events.onText(reply);
      } else end(nothingHeard);
    };
    nextVoiceReply(answer);
    try {
      start();
    } catch {
      nextVoiceReply(() => {});
      answer("!ERR");
    }
  }

  function listenByBrowser(): void {
    try {
      const input = newSpeechInput();
      let hasResult = false;
      let isReplaced = false;
      input.onresult = ({ results }) => {
        hasResult = true;
        const text = (results[0]?.[0]?.transcript ?? "").trim();
        if (!isOver && text) events.onText(text);
      };
      input.onerror = () => {
        if (hasResult || isStopped || isOver) return;
        isReplaced = true;
        void record();
      };
      // After an error the recording goes on in its place.
      input.onend = () => !isReplaced && end();
      stop = () => input.stop();
      free = () => input.abort();
      events.onState("on");
      input.start();
    } catch {
      void record();
    }
  }

  async function record(): Promise<void> {
    stop = free = () => {};
    if (!gem?.k) return end(noKey);
    isStarting = true;
    let stream: MediaStream | undefined;
    const freeMicrophone = () => stream?.getTracks().forEach((track) => track.stop());
    try {
      stream = await navigator.mediaDevices.getUserMedia({ audio: true });
      if (isOver) return freeMicrophone();
      isStarting = false;
      const recorder = new MediaRecorder(stream);
      const chunks: Blob[] = [];
      const timer = setTimeout(() => stop(), longestMs);
      recorder.ondataavailable = ({ data }) => {
        if (data.size > 0) chunks.push(data);
      };
      recorder.onstop = () => {
        clearTimeout(timer);
        freeMicrophone();
        if (!isOver) void write(chunks, recorder.mimeType);
      };
      stop = () => {
        if (recorder.state !== "inactive") recorder.stop();
      };
      free = stop;
      recorder.start();
      events.onState("on");
      events.onMsg(underWay(recording));
    } catch {
      freeMicrophone();
      end(noMicrophone);
    }
  }

  async function write(chunks: Blob[], type: string): Promise<void> {
    if (chunks.length === 0) return end(noSound);
    events.onState("busy");
    try {
      const text = await transcribeAudio(new Blob(chunks, { type: type || "audio/webm" }), gem!);
      if (isOver) return;
      if (!text) return end(notUnderstood);
      end("");
      events.onText(text);
    } catch {
      end(notWritten);
    }
  }
}

const noRecogniser =
  "جهازك مفيهوش خدمة التعرف على الصوت. حدّث تطبيق Google من متجر Play وجرب تاني، أو اكتب بإيدك.";
const nothingHeard = "ما سمعتش كلام. اضغط على الميكروفون واتكلم بصوت واضح.";
const noKey = "الصوت محتاج مفتاح القراءة الذكية من الإعدادات، أو اكتب بإيدك.";
const noMicrophone = "الميكروفون مش متاح. اسمح بالميكروفون للتطبيق.";
const recording = "جاري التسجيل. لما تخلص، صوتك بيتبعت لجوجل تكتبه.";
const noSound = "ما سمعتش صوت. جرب تاني.";
const notUnderstood = "ما فهمتش الكلام. جرب تاني أو اكتب.";
const notWritten = "تعذر تحويل الصوت لنص (محتاج إنترنت ومفتاح شغال).";
