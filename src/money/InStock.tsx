import { isEnglishUi } from "../core/language/language.ts";
import { formatQuantity } from "../core/values/numbers.ts";
import { classes } from "../kit/classes.ts";

interface InStockProps {
  stock: number;
  unit?: string | undefined;
  /** Not enough for what is asked. */
  isShort?: boolean;
}

/** "المتاح 78 كيس"; in English the words follow the figure. */
export const InStock = ({ stock, unit, isShort }: InStockProps) => (
  <>
    {!isEnglishUi && "المتاح "}
    <bdi className={classes("tx-n", isShort && "tx-is-out")}>{formatQuantity(stock)}</bdi>
    {unit && (
      <>
        {" "}
        <bdi data-nolang="1">{unit}</bdi>
      </>
    )}
    {isEnglishUi && " in stock"}
  </>
);
