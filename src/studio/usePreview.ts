import { useEffect, useState } from "react";

const pauseMs = 200;

/** A picture that is drawn anew once the changes pause. A late drawing of an older state is dropped; "" when it fails. */
export function usePreview(draw: () => Promise<HTMLCanvasElement>, of: readonly unknown[]): string {
  const [picture, setPicture] = useState("");
  useEffect(() => {
    let isWanted = true;
    const timer = setTimeout(() => {
      void draw()
        .then((canvas) => canvas.toDataURL("image/jpeg", 0.85))
        .catch(() => "")
        .then((address) => isWanted && setPicture(address));
    }, pauseMs);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
    // The drawing follows what it shows.
    // oxlint-disable-next-line react/exhaustive-deps
  }, of);
  return picture;
}
