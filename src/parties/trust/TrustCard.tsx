import { type ReactNode, useState } from "react";

import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { keepsLanguage, type TrustLevel } from "../../core/records/party.ts";
import { partyBalance, trustLevel } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { IncidentHistory, type IncidentHistoryProps } from "./IncidentHistory.tsx";
import { trustLevels } from "./trust.ts";

interface TrustCardProps extends IncidentHistoryProps {
  /** While a search runs, its level is told as well. */
  showsLevel: boolean;
  isOpen: boolean;
  onToggle: () => void;
  onLevel: (level: TrustLevel) => void;
  onOpen: (partyId: string) => void;
  children?: ReactNode;
}

/** A party with what is known of it, its history, and the way to another list. */
export function TrustCard(props: TrustCardProps) {
  const { party, showsLevel, isOpen, onToggle, onLevel, onOpen, children, ...history } = props;
  const { id, name, k, biz, ph, cur, warn, wdt, wsrc, inc = [] } = party;
  const [isMoving, setIsMoving] = useState(false);
  const level = trustLevel(party);
  const row = trustLevels.find((known) => known.level === level);
  return (
    <section className={`tx-group tx-trust-${level || "n"}`}>
      <button type="button" className="tx-trust-main" onClick={() => onOpen(id)}>
        <span className="tx-dot">
          <Glyph n={row?.icon ?? "info"} s={22} />
        </span>
        <span className="tx-body">
          <b data-nolang={keepsLanguage({ name })}>{name}</b>
          <small>
            <span className="tx-briefs">
              <span>{k === "s" ? "مورد" : "عميل"}</span>
              {biz && <span data-nolang="1">{biz}</span>}
              {ph && (
                <bdi className="tx-n">
                  <WholeNumbers text={ph} />
                </bdi>
              )}
              {showsLevel && <span>{row?.label}</span>}
            </span>
          </small>
          {warn && (
            <span className="tx-lines-kept" data-nolang="1">
              {warn}
            </span>
          )}
          {(wdt || wsrc) && (
            <small>
              {wdt && `سُجل ${wdt}`}
              {wdt && wsrc && " · "}
              {wsrc && "المصدر: "}
              {wsrc && <span data-nolang="1">{wsrc}</span>}
            </small>
          )}
        </span>
        <span className="tx-sum">
          <small>الرصيد</small>
          <Sum value={formatSigned(partyBalance(party))} unit={currencySymbol(cur)} />
        </span>
      </button>
      <div className="tx-trust-ways">
        <Fold isOpen={isOpen} onToggle={onToggle}>
          {`سجل السوابق (${inc.length})`}
        </Fold>
        <Fold isOpen={isMoving} onToggle={() => setIsMoving(!isMoving)}>
          نقل إلى…
        </Fold>
      </div>
      {isMoving && (
        <div className="tx-quickpay">
          {trustLevels
            .filter((other) => other.level !== level)
            .map((other) => (
              <PlainButton
                key={other.level}
                variant="secondary"
                compact
                onClick={() => onLevel(other.level)}
              >
                {other.level ? `نقل إلى ${other.label}` : "إزالة التصنيف"}
              </PlainButton>
            ))}
        </div>
      )}
      {isOpen && <IncidentHistory party={party} {...history} />}
      {children}
    </section>
  );
}

interface FoldProps {
  isOpen: boolean;
  onToggle: () => void;
  children: ReactNode;
}

const Fold = ({ isOpen, onToggle, children }: FoldProps) => (
  <button type="button" className="tx-fold" aria-expanded={isOpen} onClick={onToggle}>
    {children}
    <span>
      <Glyph n={isOpen ? "up" : "dn"} s={16} />
    </span>
  </button>
);
