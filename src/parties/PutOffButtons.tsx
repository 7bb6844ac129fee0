import { isEnglishUi } from "../core/language/language.ts";
import { PlainButton } from "../kit/PlainButton.tsx";

const choices = [
  // Beside a number the same word is "days".
  { days: 1, label: isEnglishUi ? "1 day" : "يوم" },
  { days: 3, label: "3 أيام" },
  { days: 7, label: "7 أيام" },
];

/** For how many days a reminder or a due can be put off. */
export const PutOffButtons = ({ onPutOff }: { onPutOff: (days: number) => void }) =>
  choices.map(({ days, label }) => (
    <PlainButton key={days} variant="secondary" compact pill onClick={() => onPutOff(days)}>
      {label}
    </PlainButton>
  ));
