/**
 * Calls into the host whose answer comes later, by callback id. An entry is taken out before its resolver runs,
 * so late, double and unknown answers fall away.
 */
export const nativeCallbacks = new Map<string, (reply: string) => void>();

const replies = globalThis as {
  __driveCb?: (callbackId: string, reply: string) => void;
  __voiceCb?: ((reply: string) => void) | undefined;
};

replies.__driveCb = (callbackId, reply) => {
  const resolve = nativeCallbacks.get(callbackId);
  nativeCallbacks.delete(callbackId);
  resolve?.(reply);
};

/**
 * Starts a call and waits for its answer. Gives `onFailure` when the call throws, and `onTimeout` when the host
 * stays silent for `waitMs`; without a time the user may take as long as he likes.
 */
export function askHost(
  callbackId: string,
  call: () => unknown,
  { onFailure, onTimeout, waitMs }: { onFailure: string; onTimeout?: string; waitMs?: number },
): Promise<string> {
  return new Promise((resolve) => {
    const answer = (reply: string) => {
      clearTimeout(timer);
      nativeCallbacks.delete(callbackId);
      resolve(reply);
    };
    const timer = waitMs && setTimeout(() => answer(onTimeout ?? onFailure), waitMs);
    nativeCallbacks.set(callbackId, answer);
    // A desktop function may fail at once or later.
    const start = async () => await call();
    start().catch(() => answer(onFailure));
  });
}

/** The recogniser has no ids: the newest listener gets the next answer, and only that one. */
export function nextVoiceReply(listener: (reply: string) => void): void {
  replies.__voiceCb = (reply) => {
    replies.__voiceCb = undefined;
    listener(reply);
  };
}
