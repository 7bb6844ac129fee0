import { useEffect, useState } from "react";

import { isEnglishUi } from "../../core/language/language.ts";
import { translateToEnglish } from "../../core/language/translate.ts";
import { type Tell, type Told, underWay } from "../../core/messages.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { shareTextFile } from "../../core/paper/outlets.ts";
import type { PrintBlock, PrintDocument } from "../../core/paper/printDocument.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import { hasFailedStore } from "../../core/storage/storageTrouble.ts";
import { drawWaitingBlocks } from "../../kit/useNearScreen.ts";
import { incompleteNote } from "../reportFrame.ts";
import { type ScreenCapture, scrapeVisibleScreen } from "./captureScreen.ts";

/** Screens to look at or to set up, not to hand on. */
const noExportViews: readonly SectionId[] = [
  "thm",
  "dash",
  "home",
  "pos",
  "set",
  "backup",
  "sync",
  "more",
  "usr",
  "upd",
  "bin",
];

interface ScreenExportButtonProps {
  view: SectionId;
  onMsg: Tell;
}

const outputs = [
  { label: "PDF / طباعة", send: sendPdf },
  { label: "Excel", send: sendSheet },
  { label: "مشاركة نص", send: sendText },
];

/** Takes any screen out as it stands: the screen itself need not know of it. */
export function ScreenExportButton({ view, onMsg }: ScreenExportButtonProps) {
  const [isOpen, setOpen] = useState(false);
  const [isBusy, setBusy] = useState(false);
  const isTurningBack = useTurningBack();
  if (noExportViews.includes(view)) return null;

  const exportTo = async (send: (capture: ScreenCapture) => Promise<Told>) => {
    setBusy(true);
    onMsg(underWay("جاري تجهيز الملف…"));
    // The message has to be drawn before a long list is.
    await new Promise((resolve) => setTimeout(resolve, 50));
    let isEmpty = false;
    try {
      drawWaitingBlocks();
      await Promise.resolve(); // the page's translator comes first
      const capture = scrapeVisibleScreen();
      // A heading alone is no data.
      isEmpty = capture.n === 0;
      onMsg(isEmpty ? "مفيش بيانات ظاهرة على الشاشة تتصدّر." : await send(capture));
    } catch {
      onMsg(failure);
    }
    setBusy(false);
    setOpen(isEmpty);
  };
  return (
    <div className={isOpen || isTurningBack ? "tx-sx is-afloat" : "tx-sx"} data-noexp>
      {isOpen && (
        <div className="tx-sx-menu">
          {outputs.map(({ label, send }) => (
            <button
              key={label}
              type="button"
              className="tx-btn is-quiet"
              disabled={isBusy}
              onClick={() => void exportTo(send)}
            >
              {label}
            </button>
          ))}
        </div>
      )}
      <button
        type="button"
        className="tx-sx-b"
        aria-label="تصدير وطباعة الشاشة"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        {isOpen ? "×" : "طباعة / تصدير"}
      </button>
    </div>
  );
}

/**
 * Whether the page was pushed back up a moment ago: then one looks for something. At rest, or while
 * one reads on, the button waits at the page's end and lies over no row and no other button.
 */
function useTurningBack(): boolean {
  const [isTurningBack, setTurningBack] = useState(false);
  useEffect(() => {
    let lastTop = window.scrollY;
    let leaving = 0;
    const onScroll = () => {
      const top = window.scrollY;
      setTurningBack(top > 0 && top < lastTop);
      lastTop = top;
      window.clearTimeout(leaving);
      leaving = window.setTimeout(() => setTurningBack(false), 3000);
    };
    window.addEventListener("scroll", onScroll, { passive: true });
    return () => {
      window.removeEventListener("scroll", onScroll);
      window.clearTimeout(leaving);
    };
  }, []);
  return isTurningBack;
}

const failure = "تعذر التصدير من الشاشة دي.";

/** What we add to a capture, in the language that the screen already speaks. */
const say = (text: string) => (isEnglishUi ? translateToEnglish(text) : text);

// No phrases: a file keeps one name in both languages.
const fileName = ({ title }: ScreenCapture, type: string) =>
  pdfFileName("شاشة", title.slice(0, 40), todayDashed()).replace(/pdf$/, type);

const incomplete = () => (hasFailedStore() ? [say(incompleteNote)] : []);

function sendPdf(capture: ScreenCapture): Promise<Told> {
  return shareDocumentPdf(
    screenDocument(capture),
    fileName(capture, "pdf"),
    capture.title,
    failure,
  );
}

function sendSheet(capture: ScreenCapture): Promise<Told> {
  const grid = [...capture.rows, ...incomplete().map((line) => [line])];
  return shareExcel(fileName(capture, "xls"), capture.title.slice(0, 28), grid);
}

function sendText(capture: ScreenCapture): Promise<Told> {
  const lines = [...capture.rows.map((cells) => cells.join("\t")), ...incomplete()];
  return shareTextFile(fileName(capture, "txt"), "text/plain", lines.join("\n"));
}

const pdfBlocks = 400;

function screenDocument({ title, blocks }: ScreenCapture): PrintDocument {
  const rest = blocks.length - pdfBlocks;
  const notes = [
    ...(rest > 0 ? [say(`${rest} بند مش في الملف ده. كله في ملف Excel.`)] : []),
    ...incomplete(),
  ];
  return {
    lg: isEnglishUi ? "en" : "ar",
    title,
    meta: [say(`تصدير من شاشة: ${title}`), say(`التاريخ: ${todayDashed().replaceAll("-", "/")}`)],
    blocks: [
      // The title stands above already.
      ...blocks.slice(0, pdfBlocks).filter((block) => block.k !== "text" || block.s !== title),
      ...notes.map((s): PrintBlock => ({ k: "text", s })),
    ],
  };
}
