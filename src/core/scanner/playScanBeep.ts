/** A short tone and a touch: the hand may go on without a look at the screen. */
export function playScanBeep(): void {
  try {
    const audio = new AudioContext();
    const tone = new OscillatorNode(audio, { type: "sine", frequency: 1040 });
    tone.connect(new GainNode(audio, { gain: 0.25 })).connect(audio.destination);
    tone.start();
    setTimeout(() => {
      tone.stop();
      audio.close().catch(() => {}); // closed already
    }, 120);
  } catch {
    // Without sound the code counts all the same.
  }
  navigator.vibrate?.(40);
}
