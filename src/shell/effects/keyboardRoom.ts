/**
 * A phone's keyboard shortens the page, in a browser as in a host's web view, rather than lie over the button that ends
 * a form. While somebody writes, the root says so: the bars at the foot leave what is left to the fields.
 */
export function makeRoomForKeyboard(): void {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name="viewport"]');
  if (viewport) viewport.content += ",interactive-widget=resizes-content";

  const root = document.documentElement;
  let ending: ReturnType<typeof setTimeout>;
  addEventListener("focusin", ({ target }) => {
    clearTimeout(ending);
    if (target instanceof Element && target.matches(":read-write")) root.dataset.writing = "";
    else end();
  });
  addEventListener("focusout", () => end());
  // Later: the button that was touched must not move away under the finger.
  const end = () => {
    clearTimeout(ending);
    ending = setTimeout(() => delete root.dataset.writing, 400);
  };
}
