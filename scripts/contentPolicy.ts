import { createHash } from "node:crypto";

import { services } from "../src/core/host/services.ts";

/**
 * Writes into the built page what it may load and reach: its own files, the services of the table and the build's
 * release feed. Should a text of a stranger's file ever become markup, it runs nothing and reports nothing.
 */
export function withContentPolicy(html: string, releaseFeed?: string): string {
  const reached = [
    ...Object.values(services),
    ...(releaseFeed ? [new URL(releaseFeed).origin] : []),
  ];
  const inline = [...html.matchAll(/<script>([\s\S]*?)<\/script>/g)].map(
    ([, code = ""]) => `'sha256-${createHash("sha256").update(code).digest("base64")}'`,
  );
  const policy = [
    "default-src 'self' data: blob:",
    // Barcodes and text recognition are WebAssembly.
    `script-src 'self' blob: 'wasm-unsafe-eval' ${inline.join(" ")}`,
    `connect-src 'self' data: blob: ${reached.join(" ")}`,
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join("; ");
  const meta = `<meta http-equiv="Content-Security-Policy" content="${policy}" />`;
  return html.replace('<meta charset="utf-8" />', (charset) => `${charset}\n    ${meta}`);
}
