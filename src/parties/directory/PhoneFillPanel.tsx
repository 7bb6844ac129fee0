import { useRef, useState } from "react";

import type { Party } from "../../core/records/party.ts";
import { readFileBytes } from "../../import/readers/readFileBytes.ts";
import { readXlsx } from "../../import/readers/readXlsx.ts";
import { FileButton } from "../../kit/FileButton.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { DirectoryCallbacks } from "./directoryCallbacks.ts";
import { type PhoneFillRow, phoneFillText, planPhoneFill, withPlannedPhones } from "./phoneFill.ts";

interface PhoneFillPanelProps extends Pick<DirectoryCallbacks, "updateAll"> {
  parties: readonly Party[];
}

/** Missing numbers from a spreadsheet. Nothing is written before the user has seen how many. */
export function PhoneFillPanel({ parties, updateAll }: PhoneFillPanelProps) {
  const [plan, setPlan] = useState<readonly PhoneFillRow[]>([]);
  const [status, setStatus] = useState<readonly string[]>([]);
  const latestFile = useRef<File>(undefined);

  const read = async (file: File) => {
    latestFile.current = file;
    setPlan([]);
    setStatus(["جاري قراءة الملف…"]);
    let rows: readonly PhoneFillRow[] = [];
    let text = ["الملف مش مفهوم. جرب ملف إكسل (xlsx) فيه عمود اسم وعمود رقم."];
    try {
      const found = planPhoneFill(await readXlsx(await readFileBytes(file)), parties);
      rows = found.rows;
      text = phoneFillText(found);
    } catch {
      // The text says so.
    }
    if (latestFile.current !== file) return;
    setPlan(rows);
    setStatus(text);
  };
  const confirm = () => {
    const along = { done: `اتضاف ${plan.length} رقم للحسابات.`, forMs: 3000 };
    if (!updateAll(withPlannedPhones(plan), along)) return;
    setPlan([]);
    setStatus([]);
  };
  return (
    <Group label="ملء الأرقام الناقصة من ملف إكسل" heading>
      <small className="tx-soft">
        اختار ملف إكسل فيه اسم ورقم. البرنامج بيطابق الاسم بالظبط مع حساباتك ويملا بس الحسابات اللي
        مالهاش رقم. هتشوف العدد قبل ما يتحفظ أي حاجة، والأرقام الموجودة ما بتتغيرش.
      </small>
      <div className="tx-actions">
        <FileButton accept=".xlsx,.xlsm" onFiles={([file]) => file && void read(file)}>
          اختار ملف إكسل
        </FileButton>
        {plan.length > 0 && <PlainButton onClick={confirm}>{`أضف ${plan.length} رقم`}</PlainButton>}
      </div>
      {status.length > 0 && (
        <output>
          {status.map((piece) => (
            <span key={piece}>{piece}</span>
          ))}
        </output>
      )}
    </Group>
  );
}
