import { classes } from "../../kit/classes.ts";
import { CurrencySums } from "../CurrencySums.tsx";
import { type ChequeCard, chequeSums } from "./cheques.ts";

interface ChequeCardsProps {
  cards: readonly ChequeCard[];
  /** Name of the card whose cheques are listed, "" for none. */
  value: string;
  onChange: (name: string) => void;
}

const sides = [
  { dir: "in", label: "واردة (لنا)" },
  { dir: "out", label: "صادرة (علينا)" },
] as const;

/** What is due when, or at which bank, in one line that is pushed aside; a touch lists the cheques of a card. */
export function ChequeCards({ cards, value, onChange }: ChequeCardsProps) {
  if (cards.length === 0) return <p className="tx-soft">مفيش شيكات معلّقة.</p>;
  return (
    <div className="tx-buckets">
      {cards.map(({ name, cheques, isLate, isBank }) => (
        <button
          key={name}
          type="button"
          className={classes("tx-bucket", isLate && "is-late")}
          aria-pressed={name === value}
          onClick={() => onChange(name === value ? "" : name)}
        >
          <b data-nolang={isBank ? "1" : undefined}>{name}</b>
          <small>{`${cheques.length} شيك`}</small>
          {sides.map(({ dir, label }) => {
            const ofSide = cheques.filter((cheque) => cheque.dir === dir);
            return (
              ofSide.length > 0 && (
                <small key={dir}>
                  <span>{label}</span> <CurrencySums sums={chequeSums(ofSide)} sign="+" />
                </small>
              )
            );
          })}
        </button>
      ))}
    </div>
  );
}
