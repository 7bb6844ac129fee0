import type { ReactNode } from "react";

/** Carries the language and the reading direction of all it holds. */
export function Page({
  english,
  children,
}: {
  english?: boolean | undefined;
  children: ReactNode;
}) {
  return (
    <div className="tx-page" lang={english ? "en" : "ar"} dir={english ? "ltr" : "rtl"}>
      {children}
    </div>
  );
}
