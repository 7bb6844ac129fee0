import react from "@vitejs/plugin-react";
import { playwright } from "@vitest/browser-playwright";
import { defineConfig } from "vitest/config";

import { copyAssets } from "./scripts/assets.ts";
import { chromiumPath } from "./scripts/browser.ts";
import { nameInstalledApp, withBusinessName } from "./scripts/businessName.ts";
import { withContentPolicy } from "./scripts/contentPolicy.ts";
import { englishScript } from "./scripts/englishScript.ts";
import { writeServiceWorker } from "./scripts/serviceWorker.ts";
import { twoScripts } from "./scripts/twoScripts.ts";

copyAssets();
const isTest = process.env.VITEST;
if (isTest) process.env.TZ = "Africa/Cairo"; // for Chromium too

let releaseFeed: string | undefined;
let businessName = "";
// Opened from a file, a browser refuses module scripts.
const asBuilt = (html: string) => {
  const page = withContentPolicy(withClassicScript(html), releaseFeed);
  return businessName ? withBusinessName(page, businessName) : page;
};
const withClassicScript = (html: string) =>
  html.replace('<script type="module" crossorigin', "<script defer").replaceAll(" crossorigin", "");

export default defineConfig({
  root: "web",
  base: "./",
  plugins: [
    react(),
    {
      name: "one-classic-script",
      apply: "build",
      configResolved({ env }) {
        releaseFeed = env.VITE_RELEASE_FEED as string | undefined;
        businessName = String(env.VITE_BUSINESS_NAME ?? "").trim();
      },
      // Vite's own helper is for module scripts.
      load: (id) =>
        id.includes("vite/preload-helper") ? "export const __vitePreload = (load) => load()" : null,
      transformIndexHtml: { order: "post", handler: asBuilt },
      async generateBundle(_, bundle) {
        const scripts = Object.values(bundle).filter(({ type }) => type === "chunk");
        if (scripts.length > 2) this.error("Only SectionScreen.tsx may use import()");
        this.emitFile({ type: "asset", fileName: "english.js", source: await englishScript() });
      },
      writeBundle({ dir = "" }) {
        if (businessName) nameInstalledApp(dir, businessName);
        writeServiceWorker(dir);
      },
    },
  ],
  server: { host: "127.0.0.1" },
  build: {
    outDir: "../dist/web",
    emptyOutDir: true,
    target: "chrome109",
    chunkSizeWarningLimit: 2000,
    cssCodeSplit: false, // one stylesheet
    rolldownOptions: {
      output: { ...twoScripts, assetFileNames: "[name][extname]" },
      checks: { emptyImportMeta: false },
    },
  },
  test: {
    root: ".",
    projects: [
      // A machine with much else to do is no fault of the code.
      { test: { name: "unit", include: ["src/**/*.test.ts"], testTimeout: 30_000 } },
      {
        extends: true,
        root: ".",
        publicDir: "web/public",
        test: {
          name: "browser",
          include: ["src/**/*.test.tsx"],
          setupFiles: "test/emptyDevice.ts",
          testTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } },
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              launchOptions: isTest ? { executablePath: chromiumPath() } : {},
            }),
            instances: [{ browser: "chromium" }],
          },
        },
      },
      {
        test: {
          name: "end-to-end",
          retry: process.env.CI ? 1 : 0, // one slow moment of a shared machine; at home every failure shows
          include: ["test/**/*.e2e.ts"],
          globalSetup: "test/servePage.ts",
          testTimeout: 60_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } },
          fileParallelism: false,
        },
      },
    ],
  },
});
