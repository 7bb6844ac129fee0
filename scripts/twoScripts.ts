/**
 * The built page is a classic script, and what `import()` asks for is a second one. The second takes from the first
 * every module that already runs there, so that nothing exists twice. Its name follows from its text: the first never
 * meets the second of another version.
 */
export const twoScripts = {
  format: "cjs",
  entryFileNames: "index.js",
  chunkFileNames: "later-[hash].js",
  banner: "((exports,require)=>{",
  footer: ({ isEntry }: { isEntry: boolean }) =>
    isEntry ? `})(window.txFirst={},${String(load)})` : "})(window.txLater={},()=>txFirst)",
} as const;

declare global {
  interface Window {
    txLater?: unknown;
  }
}

/** Written into the page: what `import()` does there. */
const load = (address: string) =>
  new Promise((resolve, reject) => {
    const script = document.createElement("script");
    script.src = address;
    script.onload = () => resolve(window.txLater);
    script.onerror = () => {
      script.remove();
      reject(new Error("load"));
    };
    document.head.append(script);
  });
