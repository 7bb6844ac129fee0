import { useMemo, useState } from "react";

import { hasDesktopSave } from "../../core/host/host.ts";
import type { ArchiveBlock } from "../../core/records/backup.ts";
import type { Party } from "../../core/records/party.ts";
import { blobStore } from "../../core/storage/blobStore.ts";
import { formatCount, formatMoney } from "../../core/values/numbers.ts";
import { usePrepared } from "../../core/values/usePrepared.ts";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { ArchiveViewer } from "./ArchiveViewer.tsx";
import type { Outcome } from "./outcome.ts";
import { archiveBlobKey } from "./withArchiveBlocks.ts";
import {
  archBlocks,
  type ArchivedEntries,
  type ArchiveOffer,
  archRun,
  entriesWithoutYear,
  partyYears,
  yearsText,
} from "./yearArchive.ts";

export interface ArchiveViewProps {
  parties: readonly Party[];
  /** Ids of entries that projects link: they stay. */
  kept: ReadonlySet<string>;
  /** Newest first. */
  arch: readonly ArchiveBlock[];
  syncOn: boolean;
  /** Saves a full backup file; false when there is none. */
  fileBk: () => Promise<boolean>;
  onArchive: (offer: ArchiveOffer) => Promise<Outcome>;
  onUndo: (block: ArchiveBlock) => Promise<Outcome>;
}

/** Moves the oldest year out of the accounts, shows what was moved and brings it back. */
export function ArchiveView(props: ArchiveViewProps) {
  const { parties, kept, arch, syncOn, fileBk, onArchive, onUndo } = props;
  const [chosen, setChosen] = useState<ArchiveOffer>();
  const [isBusy, setBusy] = useState(false);
  const [isAsking, setAsking] = useState(false);
  const [outcome, setOutcome] = useState<Outcome>();
  const [viewed, setViewed] = useState<{ block: ArchiveBlock; entries: ArchivedEntries }>();
  const areRead = usePrepared(parties, partyYears);
  const offers = useMemo(
    () => (areRead ? archBlocks(parties, new Date().getFullYear(), kept) : []),
    [areRead, parties, kept],
  );
  const undated = useMemo(() => (areRead ? entriesWithoutYear(parties) : 0), [areRead, parties]);

  const work = async (step: () => Promise<Outcome | undefined>, failure: string) => {
    setBusy(true);
    setOutcome(undefined);
    setOutcome(await step().catch(() => ({ ok: false, text: failure })));
    setBusy(false);
  };
  const run = (offer: ArchiveOffer) =>
    work(async () => {
      setAsking(false);
      const result = await onArchive(offer);
      if (result.ok) setChosen(undefined);
      return result;
    }, notDone);
  const start = async (offer: ArchiveOffer) => {
    let isSaved = false;
    await work(async () => {
      isSaved = await fileBk().catch(() => false);
      return isSaved ? undefined : { ok: false, text: notSaved };
    }, notDone);
    if (!isSaved) return;
    // Only the desktop program tells whether the file was really written.
    if (hasDesktopSave()) await run(offer);
    else setAsking(true);
  };
  const undo = (block: ArchiveBlock) =>
    work(async () => {
      const result = await onUndo(block);
      if (result.ok) setViewed(undefined);
      return result;
    }, "تعذر التراجع، ما اتغيّرتش أي بيانات.");
  const view = async (block: ArchiveBlock) => {
    const text = await blobStore.get(archiveBlobKey(block.id));
    if (text === null) return setOutcome({ ok: false, text: "ملف الأرشيف ده مش موجود." });
    try {
      setViewed({ block, entries: JSON.parse(text) as ArchivedEntries });
    } catch {
      setOutcome({ ok: false, text: "ملف الأرشيف تالف." });
    }
  };

  const canArchive = blobStore.isThere() && !syncOn;
  return (
    <>
      <p>{help}</p>
      {!blobStore.isThere() && <Callout tone="bad" title={noStore} />}
      {blobStore.isThere() && syncOn && <Callout tone="bad" title={syncIsOn} />}
      {canArchive && !areRead && <output>جاري التحميل…</output>}
      {canArchive && areRead && offers.length === 0 && (
        <Callout tone="good" title={nothingToArchive} />
      )}
      {canArchive && offers.length > 0 && (
        <Rows>
          {offers.map((offer) => (
            <Row
              key={offer.from}
              title={yearsText(offer)}
              small={`${formatCount(offer.n)} حركة · ${formatCount(offer.accs)} حساب`}
              selected={chosen?.from === offer.from}
              onClick={() => {
                setChosen(offer);
                setAsking(false);
                setOutcome(undefined);
              }}
            />
          ))}
        </Rows>
      )}
      {canArchive && chosen && (
        <ChosenPeriod
          key={chosen.from}
          offer={chosen}
          parties={parties}
          kept={kept}
          isBusy={isBusy}
          isAsking={isAsking}
          onStart={() => void start(chosen)}
          onRun={() => void run(chosen)}
          onCancel={() => {
            setAsking(false);
            setOutcome({ ok: false, text: "اتلغت الأرشفة وما اتغيّرتش أي بيانات." });
          }}
        />
      )}
      {undated > 0 && (
        <p>
          {`فيه ${formatCount(undated)} حركة تاريخها بدون سنة ومن غير وقت تسجيل، دي بتفضل ظاهرة ومش بتتأرشف.`}
        </p>
      )}
      {arch.length > 0 && (
        <>
          <b>الأرشيف الحالي</b>
          <Rows>
            {arch.map((block) => (
              <li key={block.id} className="tx-point">
                <div className="tx-note">
                  <b>{yearsText(block)}</b>
                  <small>{`${formatCount(block.n)} حركة · ${formatCount(block.accs)} حساب`}</small>
                </div>
                <div className="tx-actions">
                  <PlainButton variant="secondary" compact onClick={() => void view(block)}>
                    عرض الحركات
                  </PlainButton>
                  <PlainButton
                    variant="ghost"
                    compact
                    disabled={isBusy}
                    onClick={() => void undo(block)}
                  >
                    تراجع
                  </PlainButton>
                </div>
              </li>
            ))}
          </Rows>
        </>
      )}
      {viewed && (
        <ArchiveViewer
          key={viewed.block.id}
          {...viewed}
          parties={parties}
          onClose={() => setViewed(undefined)}
        />
      )}
      {outcome && <Callout tone={outcome.ok ? "good" : "bad"} title={outcome.text} alert />}
      <p>{closingNote}</p>
    </>
  );
}

interface ChosenPeriodProps {
  offer: ArchiveOffer;
  parties: readonly Party[];
  kept: ReadonlySet<string>;
  isBusy: boolean;
  /** Whether the file was really saved. */
  isAsking: boolean;
  onStart: () => void;
  onRun: () => void;
  onCancel: () => void;
}

function ChosenPeriod(props: ChosenPeriodProps) {
  const { offer, parties, kept, isBusy, isAsking, onStart, onRun, onCancel } = props;
  const { from, to, n, accs } = offer;
  const [isUnderstood, setUnderstood] = useState(false);
  const tot = useMemo(
    () => archRun(parties, from, to, "", 0, kept)?.block.tot,
    [parties, from, to, kept],
  );
  const period = from === to ? `سنة ${from}` : `${from}-${to}`;
  return (
    <>
      <Rows>
        <Row title="الفترة" end={yearsText(offer)} />
        <Row title="الحركات اللي هتتنقل" end={formatCount(n)} />
        <Row title="الحسابات" end={formatCount(accs)} />
        <Row
          title="مدين / دائن (مجموع)"
          small={
            // Each in its own direction: the debit stands under its word.
            <>
              <bdi>{formatMoney(tot?.db ?? 0)}</bdi> / <bdi>{formatMoney(tot?.cr ?? 0)}</bdi>
            </>
          }
        />
      </Rows>
      <Switch
        label={`فاهم إن البرنامج هيحفظ ملف نسخة احتياطية الأول وبعدين ينقل حركات ${period} للأرشيف`}
        checked={isUnderstood}
        onChange={setUnderstood}
      />
      {isAsking ? (
        <Callout
          tone="warn"
          title="الملف اتحفظ على الموبايل؟"
          alert
          actions={
            <>
              <PlainButton variant="secondary" onClick={onRun}>
                أيوه، الملف اتحفظ، كمّل الأرشفة
              </PlainButton>
              <PlainButton variant="ghost" onClick={onCancel}>
                لأ، الغي الأرشفة
              </PlainButton>
            </>
          }
        >
          {askIfSaved}
        </Callout>
      ) : (
        <PlainButton variant="secondary" disabled={!isUnderstood || isBusy} onClick={onStart}>
          {isBusy ? "جاري النسخ والأرشفة..." : `أرشف ${period} دلوقتي`}
        </PlainButton>
      )}
    </>
  );
}

const help =
  'بتنقل أقدم سنة بس من الحركات القديمة من الشاشات لأرشيف مستقل في جهازك، وبتسيب في كل حساب سطر واحد اسمه "رصيد مرحّل" بنفس الرصيد بالظبط. يدوي فقط: مفيش حاجة بتتأرشف لوحدها، ومش بتظهر غير لما يبقى عندك بيانات ٥ سنين (السنة الحالية جواهم): وقتها بتتأرشف أقدم سنة بس وبتفضل حوالي ٤ سنين ظاهرة، وبعد سنة بتتأرشف اللي بعدها. الأرشيف القديم (كل ٥ سنين) بيفضل زي ما هو. قبل الأرشفة لازم يتحفظ ملف نسخة احتياطية كاملة، ولو اتلغى الحفظ الأرشفة بتتلغي. تقدر تتفرج على الحركات المؤرشفة وترجّع أي فترة.';
const noStore = "الأرشفة متاحة في تطبيق الموبايل والويندوز بس، مش في النسخة اللي على المتصفح.";
const syncIsOn =
  "المزامنة شغالة: الأرشفة مش متاحة معاها لأن الأرشيف بيتحفظ على الجهاز ده بس. اقفل المزامنة الأول.";
const nothingToArchive = "لسه مفيش ٥ سنين بيانات، فمفيش سنة تستاهل الأرشفة دلوقتي.";
const askIfSaved =
  'البرنامج مش قادر يتأكد إن ملف النسخة الاحتياطية اتحفظ فعلا. لو الحفظ اتلغى أو ما ظهرش الملف، اضغط "لأ" وهتتلغي الأرشفة.';
const notSaved = "اتلغى حفظ ملف النسخة الاحتياطية، فالأرشفة اتلغت وما اتغيّرتش أي بيانات.";
const notDone = "تعذر إتمام الأرشفة، فما اتغيّرتش أي بيانات.";
const closingNote =
  "الأرشفة بتقلّل الذاكرة بس لو عندك ٥ سنين بيانات أو أكتر. الأرشيف جزء من ملف النسخة الاحتياطية وبيرجع مع الاسترجاع. النسخ القديمة من البرنامج مش هتقدر تفتح نسخة فيها أرشيف.";
