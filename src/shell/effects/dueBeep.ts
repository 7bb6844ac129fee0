import { stores } from "../../books/books.ts";
import { currentDues } from "../../books/useBooks.ts";
import { dueAlertDismissed, duesDueNow, minuteTick } from "./dueAlerts.ts";

/** Sounds when something is due, and again whenever more is, until the user waves the alert away. */
export function beepWhenDue(canHear: () => boolean): () => void {
  let heard = 0;
  const look = () => {
    const count = duesDueNow(currentDues()).length;
    // A customer who pays makes them fewer.
    const isMore = count > heard;
    heard = count;
    if (isMore && !dueAlertDismissed.get() && canHear()) beepTwice();
  };
  look();
  const stops = [stores.dues.subscribe(look), minuteTick.subscribe(look)];
  return () => stops.forEach((stop) => stop());
}

function beepTwice(): void {
  try {
    const audio = new AudioContext();
    const gain = new GainNode(audio, { gain: 0.12 });
    gain.connect(audio.destination);
    for (const start of [0, 0.22]) {
      const tone = new OscillatorNode(audio, { type: "sine", frequency: 880 });
      tone.connect(gain);
      tone.start(audio.currentTime + start);
      tone.stop(audio.currentTime + start + 0.15);
    }
    setTimeout(() => void audio.close().catch(() => {}), 1000); // closed already
  } catch {
    // Without sound the banner tells all the same.
  }
}
