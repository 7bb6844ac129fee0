import { useState } from "react";

import { Section } from "../../core/forms/Section.tsx";
import type { RestorePoint } from "../../core/records/backup.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { backupContents, backupCounts } from "./backupCounts.ts";
import type { RestorePreview } from "./backupFile.ts";
import { payloadDigest } from "./payloadDigest.ts";
import { restorePointText } from "./restorePoints.ts";
import { formatSize, formatStamp } from "./stampTexts.ts";

interface RestorePointsCardProps {
  /** Newest first. */
  points: readonly RestorePoint[];
  onPreview: (preview: RestorePreview) => void;
  onProblem: (text: string) => void;
  onDelete: (pointId: string) => void;
}

const kinds = {
  manual: { label: "يدوية", tone: "in" },
  auto: { label: "تلقائية", tone: undefined },
  pre: { label: "قبل استرجاع", tone: "wait" },
} as const;

export function RestorePointsCard(props: RestorePointsCardProps) {
  const { points, onPreview, onProblem, onDelete } = props;
  const [verdicts, setVerdicts] = useState<Readonly<Record<string, boolean>>>({});

  const preview = async (point: RestorePoint) => {
    const raw = await soundText(point);
    const contents = raw === null ? null : backupContents(raw);
    if (raw === null || !contents)
      return onProblem("النسخة دي فشل فيها فحص السلامة، ما اتغيّرتش أي بيانات.");
    const { ts, sum } = point;
    const src = `نقطة استرجاع ${formatStamp(ts)}`;
    // Whoever was dismissed since doesn't come back.
    onPreview({ ...contents, users: [], raw, src, sum, sumState: "ok", ts, enc: false });
  };
  const check = async (point: RestorePoint) => {
    const text = await soundText(point);
    const isSound = text !== null && backupCounts(text) !== null;
    setVerdicts((old) => ({ ...old, [point.id]: isSound }));
  };
  return (
    <Section label={`٣ · نقاط الاسترجاع (${points.length})`} heading>
      {points.length === 0 && <p>لسه ما فيش نقاط. بتتعمل تلقائياً مرة كل يوم، وعند كل نسخة.</p>}
      <Rows>
        {points.map((point) => (
          <PointRow
            key={point.id}
            point={point}
            isSound={verdicts[point.id]}
            onRestore={() => void preview(point)}
            onCheck={() => void check(point)}
            onDelete={() => onDelete(point.id)}
          />
        ))}
      </Rows>
    </Section>
  );
}

async function soundText(point: RestorePoint): Promise<string | null> {
  const text = await restorePointText(point);
  return text !== null && (await payloadDigest(text)) === point.sum ? text : null;
}

interface PointRowProps {
  point: RestorePoint;
  isSound: boolean | undefined;
  onRestore: () => void;
  onCheck: () => void;
  onDelete: () => void;
}

function PointRow({ point, isSound, onRestore, onCheck, onDelete }: PointRowProps) {
  const { ts, kind, label, counts, size } = point;
  return (
    <li className="tx-point">
      <div className="tx-note">
        <b>
          <bdi>{formatStamp(ts)}</bdi> <Tag tone={kinds[kind].tone}>{kinds[kind].label}</Tag>
        </b>
        <small>
          {label}
          {` · ${counts.acc} حساب · ${counts.mov} حركة · `}
          <bdi>{formatSize(size)}</bdi>
          {isSound === true && <span className="tx-is-in"> · سليمة ✓</span>}
          {isSound === false && <span className="tx-is-out"> · تالفة ✗</span>}
        </small>
      </div>
      <div className="tx-actions">
        <PlainButton variant="secondary" compact onClick={onRestore}>
          استرجاع
        </PlainButton>
        <PlainButton variant="ghost" compact onClick={onCheck}>
          فحص السلامة
        </PlainButton>
        <PlainButton variant="ghost" compact onClick={onDelete}>
          حذف
        </PlainButton>
      </div>
    </li>
  );
}
