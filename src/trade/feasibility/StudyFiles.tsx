import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import type { Tell } from "../../core/messages.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import type { FeasibilityResult } from "./computeFeasibility.ts";
import type { SensitivityResult } from "./sensitivity.ts";
import { type FeasibilityStudy, hasUnclearFigure } from "./study.ts";
import {
  exportFeasibilitySpreadsheet,
  feasibilityDisclaimer,
  shareFeasibilityPdf,
} from "./studyPapers.ts";

interface StudyFilesProps {
  study: FeasibilityStudy;
  result: FeasibilityResult;
  sensitivity: SensitivityResult | undefined;
  onMsg: Tell;
  onNew: () => void;
}

export function StudyFiles({ study, result, sensitivity, onMsg, onNew }: StudyFilesProps) {
  const [isBusy, setIsBusy] = useState(false);
  const isUnclear = hasUnclearFigure(study);
  const share = async (make: typeof shareFeasibilityPdf) => {
    setIsBusy(true);
    await make(study, result, onMsg, sensitivity);
    setIsBusy(false);
  };
  return (
    <Group label="الملف" heading>
      <Callout title={feasibilityDisclaimer} />
      <div className="tx-actions">
        <Button busy={isBusy} disabled={isUnclear} onClick={() => void share(shareFeasibilityPdf)}>
          مشاركة الدراسة PDF
        </Button>
        <Button
          variant="secondary"
          busy={isBusy}
          disabled={isUnclear}
          onClick={() => void share(exportFeasibilitySpreadsheet)}
        >
          مشاركة الدراسة Excel
        </Button>
        <Button variant="ghost" onClick={onNew}>
          دراسة جديدة
        </Button>
      </div>
    </Group>
  );
}
