/** Stands for what is still being read in a big shop. It fills the screen, so that nothing below it moves in sight. */
export const Reading = () => <output className="tx-reading">جاري التحميل…</output>;
