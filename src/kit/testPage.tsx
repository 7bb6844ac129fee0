import type { ReactNode } from "react";
import { flushSync } from "react-dom";
import { createRoot, type Root } from "react-dom/client";
import { afterEach } from "vitest";

let root: Root | undefined;

/** Draws into the test's page; drawing again updates it. It is empty after each test. */
export function draw(element: ReactNode): void {
  root ??= createRoot(document.body.appendChild(document.createElement("div")));
  flushSync(() => root?.render(element));
}

/** For tests of what lies over what; the styles go with the page. */
export const loadStyles = () =>
  new Promise((onload, onerror) => {
    const link = document.createElement("link");
    document.body.append(
      Object.assign(link, { rel: "stylesheet", href: "/web/look/look.css", onload, onerror }),
    );
  });

afterEach(() => {
  flushSync(() => root?.unmount());
  root = undefined;
  document.body.replaceChildren();
});
