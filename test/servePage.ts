import { execSync } from "node:child_process";

import { preview } from "vite";
import type { TestProject } from "vitest/node";

declare module "vitest" {
  interface ProvidedContext {
    address: string;
  }
}

/** Builds the page once for all walks and serves it; a walk asks `inject("address")`. */
export default async function servePage(project: TestProject) {
  // Vitest's own NODE_ENV would give React's slow development version.
  const env = { ...process.env, NODE_ENV: "production" };
  execSync("npm run build", { env });
  const server = await preview({ preview: { port: 0 }, logLevel: "error" });
  project.provide("address", server.resolvedUrls?.local[0] ?? "");
  return () => server.close();
}
