import { useState } from "react";

import { chooseZoom, readZoom } from "./zoom.ts";

/** Makes the whole page larger or smaller. Paper stays as it is. */
export function ZoomBar() {
  const [factor, setFactor] = useState(readZoom);
  const choose = (wish: number) => setFactor(chooseZoom(wish));
  return (
    <fieldset className="zm-bar ac-noprint" aria-label="تكبير الشاشة">
      <span>تكبير الشاشة</span>
      <button type="button" aria-label="تصغير" onClick={() => choose(factor - 0.1)}>
        −
      </button>
      <bdi>
        <b>{`${Math.round(factor * 100)}%`}</b>
      </bdi>
      <button type="button" aria-label="تكبير" onClick={() => choose(factor + 0.1)}>
        +
      </button>
      {factor !== 1 && (
        <button type="button" className="zm-r" onClick={() => choose(1)}>
          الأصلي
        </button>
      )}
    </fieldset>
  );
}
