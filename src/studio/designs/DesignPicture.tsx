import { useEffect, useState } from "react";

import type { PrintDesign } from "../../core/records/studio.ts";
import { useNearScreen } from "../../kit/useNearScreen.ts";
import { smallPicture } from "./designPictures.ts";

/** What a design looks like, drawn once it comes near the screen. */
export function DesignPicture({ design }: { design: PrintDesign }) {
  const [isNear, element] = useNearScreen<HTMLImageElement>(false);
  const [picture, setPicture] = useState("");
  useEffect(() => {
    if (!isNear) return undefined;
    let isWanted = true;
    void smallPicture(design).then((address) => isWanted && setPicture(address));
    return () => {
      isWanted = false;
    };
  }, [isNear, design]);
  return <img ref={element} src={picture || blank} alt="" />;
}

const blank = "data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==";
