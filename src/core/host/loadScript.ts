/** Where text recognition and the barcode reader lie, as an absolute address. */
export const ocrBaseUrl =
  typeof document === "undefined" ? "ocr/" : new URL("ocr/", document.baseURI).href;

/** Runs a script of the page's own folder. Rejects with the error "load". */
export function loadScript(address: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = document.createElement("script");
    script.src = address;
    script.addEventListener("load", () => resolve());
    script.addEventListener("error", () => {
      script.remove();
      reject(new Error("load"));
    });
    document.head.append(script);
  });
}
