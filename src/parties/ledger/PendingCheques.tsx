import type { Cheque } from "../../core/records/money.ts";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Unfold } from "../../kit/Unfold.tsx";

/** Cheques that wait for their day. Without sums: they count in no balance yet. */
export function PendingCheques({ cheques }: { cheques: readonly Cheque[] }) {
  if (cheques.length === 0) return null;
  return (
    <Unfold title={`شيكات في الانتظار (${cheques.length})`}>
      <p>معلومة بس: مش داخلة في رصيد الحساب ولا الخزنة لحد ما الشيك يتحصّل ويتسجّل.</p>
      <Rows>
        {cheques.map(({ id, dir, no, bank, due }) => (
          <Row
            key={id}
            title={
              <>
                {dir === "in" ? "شيك مستلم" : "شيك مدفوع"}
                {no && ` رقم ${no}`}
                {bank && " - "}
                {bank && <span data-nolang="1">{bank}</span>}
              </>
            }
            small={due ? `استحقاق ${due}` : "من غير تاريخ استحقاق"}
          />
        ))}
      </Rows>
    </Unfold>
  );
}
