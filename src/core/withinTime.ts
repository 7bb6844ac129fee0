/**
 * Work that ends with "timeout" (or another error) when its time is over, and when its caller gives it up. The work is
 * told by its signal; what it still brings is dropped.
 */
export async function withinTime<Answer>(
  timeMs: number,
  work: (signal: AbortSignal) => Promise<Answer>,
  caller?: AbortSignal,
  error = "timeout",
): Promise<Answer> {
  caller?.throwIfAborted();
  const end = new AbortController();
  const timer = setTimeout(() => end.abort(new Error(error)), timeMs);
  const giveUp = () => end.abort(caller?.reason);
  caller?.addEventListener("abort", giveUp);
  const ended = new Promise<never>((_resolve, reject) =>
    end.signal.addEventListener("abort", () => reject(end.signal.reason as Error)),
  );
  try {
    return await Promise.race([work(end.signal), ended]);
  } finally {
    clearTimeout(timer);
    caller?.removeEventListener("abort", giveUp);
  }
}
