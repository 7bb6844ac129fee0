import { useEffect, useState } from "react";

import { appDisplayName } from "../../core/appInfo.ts";
import { AppLogo } from "../../core/forms/AppLogo.tsx";

const shownMs = 1600;

/** The logo over the page while it starts; what lies under it can be used at once. */
export function SplashScreen() {
  const [isShown, setShown] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setShown(false), shownMs);
    return () => clearTimeout(timer);
  }, []);
  return (
    isShown && (
      <div className="tx-splash" aria-hidden="true">
        <AppLogo s={150} full />
        <small>{appDisplayName}</small>
      </div>
    )
  );
}
