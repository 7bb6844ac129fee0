import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import type { productionCost } from "./productionCost.ts";

interface ProductionCostsProps {
  cost: ReturnType<typeof productionCost>;
  symbol: string;
  /** Of the product, in whatever currency it is sold. */
  salePrice: number | undefined;
}

/** What the run comes to, beside the price at which its product sells. */
export function ProductionCosts({ cost, symbol, salePrice = 0 }: ProductionCostsProps) {
  const { mat, ex, tot, unit, q, isPart } = cost;
  const sum = (amount: number) => <Sum value={formatSigned(amount)} unit={symbol} />;
  return (
    <Group label="التكلفة الحقيقية" heading>
      <Rows>
        <Row title="الخامات" end={sum(mat)} />
        <Row title="تكاليف تانية" end={sum(ex)} />
        <Row title="إجمالي التشغيلة" end={sum(tot)} />
        <Row title="تكلفة الوحدة" end={q > 0 ? sum(unit) : "-"} />
        {salePrice > 0 && (
          <Row
            title="سعر البيع المسجل"
            end={<bdi className="tx-n">{formatMoney(salePrice)}</bdi>}
          />
        )}
      </Rows>
      {isPart && <Callout title="فيه خامة من غير سعر، فالتكلفة دي ناقصة." />}
      {salePrice > 0 && salePrice < unit && (
        <Callout title="سعر البيع المسجل للصنف أقل من تكلفة الوحدة. راجع السعر (لو سعر الصنف بعملة تانية متقارنش)." />
      )}
    </Group>
  );
}
