import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from "react";

import { Button } from "../forms/Button.tsx";
import { playScanBeep } from "./playScanBeep.ts";
import { readCamera } from "./readCamera.ts";
import { newScanFilter } from "./scanFilter.ts";

interface BarcodeScannerProps {
  onCode: (code: string) => void;
  onClose: () => void;
  /** Many codes in a row; else the first one ends the reading. */
  cont?: boolean;
  /** The caller's word on the last of many codes; a name inside it stands in `data-nolang`. */
  status?: ReactNode;
}

/** The camera while this panel is shown. */
export function BarcodeScanner({ onCode, onClose, cont = false, status }: BarcodeScannerProps) {
  const [error, setError] = useState("");
  const video = useRef<HTMLVideoElement>(null);
  const newest = useRef({ onCode, cont });
  useLayoutEffect(() => {
    newest.current = { onCode, cont };
  }, [onCode, cont]);

  useEffect(() => {
    const reading = new AbortController();
    const counts = newScanFilter();
    const take = (code: string) => {
      if (!newest.current.cont) reading.abort();
      else if (counts(code, Date.now())) playScanBeep();
      else return;
      newest.current.onCode(code);
    };
    const start = async (screen: HTMLVideoElement) => {
      try {
        await readCamera(screen, reading.signal, take);
      } catch {
        if (reading.signal.aborted) return;
        setError("تعذر تشغيل الكاميرا. اسمح للبرنامج باستخدام الكاميرا، أو اكتب الباركود يدويا.");
      }
    };
    if (video.current) void start(video.current);
    return () => reading.abort();
  }, []);

  return (
    <div className="ac-scan">
      <video id="ac-scan-video" ref={video} muted playsInline />
      <p>
        {cont ? "وجّه الكاميرا على الباركود. كل صنف بيتضاف لوحده." : "وجّه الكاميرا على الباركود"}
      </p>
      {cont && status && <output>{status}</output>}
      {error && (
        <p className="tx-ai-err" role="alert">
          {error}
        </p>
      )}
      <Button variant="secondary" onClick={onClose}>
        إغلاق الكاميرا
      </Button>
    </div>
  );
}
