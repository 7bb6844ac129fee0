/*
 * Draws search hits as rows that can be clicked, each made of lines of text pieces, and hands the
 * chosen hit back whole.
 */
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import type { FindHit } from "./findHit.ts";
import { PieceLine } from "./PieceLine.tsx";

interface HitRowsProps {
  hits: readonly FindHit[];
  query?: string;
  onOpen: (hit: FindHit) => void;
  /** A place of its own for each. */
  numbered?: boolean;
}

/**
 * Only the title gets the query, so matches are marked there and not in the small line or the
 * amount.
 */
export const HitRows = ({ hits, query, onOpen, numbered }: HitRowsProps) => (
  <Rows>
    {hits.map((hit, i) => (
      <Row
        key={hit.key}
        icon={numbered && <span className="tx-no">{i + 1}</span>}
        title={<PieceLine pieces={hit.title} query={query} />}
        small={<PieceLine pieces={hit.small} />}
        end={
          hit.amount && (
            <bdi>
              <PieceLine pieces={hit.amount} />
            </bdi>
          )
        }
        onClick={() => onOpen(hit)}
      />
    ))}
  </Rows>
);
