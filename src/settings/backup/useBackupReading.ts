import { useState } from "react";

import { readBackupText, readProblems, type RestorePreview } from "./backupFile.ts";

interface Reading {
  isBusy: boolean;
  problem: string;
  /** An encrypted file that waits for its password. */
  locked?: { text: string; src: string } | undefined;
  preview?: RestorePreview | undefined;
}

const nothing: Reading = { isBusy: false, problem: "" };

/** What the screen knows of the backup that the user wants back, wherever it came from. */
export function useBackupReading() {
  const [reading, setReading] = useState(nothing);
  const change = (fields: Partial<Reading>) => setReading((old) => ({ ...old, ...fields }));

  const read = async (text: string, src: string, password = "") => {
    change({ isBusy: true, problem: "" });
    await drawn();
    const result = await readBackupText(text, src, password);
    change({ isBusy: false });
    if (result.ok) return change({ preview: result.preview, locked: undefined });
    if (result.reason === "locked") return change({ locked: { text, src } });
    change({ problem: readProblems[result.reason] });
  };
  return {
    ...reading,
    read,
    show: (preview: RestorePreview) => change({ preview, problem: "" }),
    fail: (problem: string) => change({ problem }),
    start: () => change({ problem: "" }),
    close: () => setReading(nothing),
    /** Another backup may stand open beside the question. */
    closePassword: () => change({ locked: undefined, problem: "" }),
  };
}

export type BackupReadingState = ReturnType<typeof useBackupReading>;

/** Reading a large file keeps the page busy: the user must see that it has begun. */
const drawn = () => new Promise((resolve) => setTimeout(resolve, 30));
