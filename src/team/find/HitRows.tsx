import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import type { FindHit } from "./findHit.ts";
import { PieceLine } from "./PieceLine.tsx";

interface HitRowsProps {
  hits: readonly FindHit[];
  query?: string;
  onOpen: (hit: FindHit) => void;
}

export const HitRows = ({ hits, query, onOpen }: HitRowsProps) => (
  <Rows>
    {hits.map((hit) => (
      <Row
        key={hit.key}
        title={<PieceLine pieces={hit.title} query={query} />}
        small={<PieceLine pieces={hit.small} />}
        end={
          hit.amount && (
            <bdi className="tx-hit-sum">
              <PieceLine pieces={hit.amount} />
            </bdi>
          )
        }
        onClick={() => onOpen(hit)}
      />
    ))}
  </Rows>
);
