import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { sensitivityPercents, type SensitivityResult } from "./sensitivity.ts";

interface SensitivityCardProps {
  sensitivity: SensitivityResult;
  percent: number;
  onPercent: (percent: number) => void;
}

export function SensitivityCard({ sensitivity, percent, onPercent }: SensitivityCardProps) {
  const { pct, netL, rows, scen } = sensitivity;
  return (
    <Group label="حساسية وسيناريوهات" heading>
      <p>
        <span>
          بنغيّر أرقامك انت بنسبة بتختارها ونعيد الحساب بنفس المعادلات، عشان تشوف أنهي رقم بيأثر أكتر
          على
        </span>{" "}
        <span>{netL}</span>. <span>دي مش توقعات سوق.</span>
      </p>
      <Chips
        label="النسبة"
        value={String(percent)}
        onChange={(text) => onPercent(Number(text))}
        options={sensitivityPercents.map((one) => ({ value: String(one), label: `±${one}%` }))}
      />
      <Rows>
        {scen.map(({ n, net, pb }) => (
          <Row
            key={n}
            title={n}
            small={
              <>
                <span>الاسترداد:</span> <span>{pb}</span>
              </>
            }
            end={<bdi className="tx-n">{net}</bdi>}
          />
        ))}
      </Rows>
      <b>الأرقام الأكتر تأثيرًا</b>
      <Rows>
        {rows.map(({ l, lo, hi }) => (
          <Row
            key={l}
            title={l}
            small={
              <>
                <span>{`لو قل ${pct}%:`}</span> <bdi>{lo}</bdi>
                <br />
                <span>{`لو زاد ${pct}%:`}</span> <bdi>{hi}</bdi>
              </>
            }
          />
        ))}
      </Rows>
    </Group>
  );
}
