// Opens the page without a network. A new version waits until every window is shut and takes over at the next opening,
// never during work: one opening never mixes the files of two versions. The build fills in both constants.
const version = "VERSION";
const files = ["FILES"];

const pageCache = `tx-page-${version}`;
/** Readers of files, further fonts: kept from their first use on, also over a new version. */
const usedCache = "tx-used";

/** What is the same under the same name: the page has loaded it a moment ago, and nobody pays for it twice. */
const isLasting = (file) => /later-|\.woff2$/.test(file);

addEventListener("install", (event) => {
  const keepPage = async () => {
    const cache = await caches.open(pageCache);
    const fetched = (file) => new Request(file, { cache: isLasting(file) ? "default" : "reload" });
    await cache.addAll(files.map(fetched));
  };
  event.waitUntil(keepPage());
});

addEventListener("activate", (event) => {
  const forgetOldPages = async () => {
    const names = await caches.keys();
    const old = names.filter((name) => name.startsWith("tx-page-") && name !== pageCache);
    await Promise.all(old.map((name) => caches.delete(name)));
    await clients.claim();
  };
  event.waitUntil(forgetOldPages());
});

addEventListener("fetch", (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (request.method !== "GET" || origin !== location.origin) return;
  if (request.mode === "navigate") event.respondWith(openPage(request));
  else if (/\/(ocr|pdf|fonts)\//.test(pathname)) event.respondWith(useFile(request));
  else event.respondWith(fromPage(request));
});

/** Some servers name headers of the request by which an answer may vary; ours are the same for everybody. */
const anyway = { ignoreSearch: true, ignoreVary: true };

const fromPage = async (request) =>
  (await (await caches.open(pageCache)).match(request, anyway)) ?? fetch(request);

/** The page itself, under whatever address of its folder it is opened. */
const openPage = async (request) =>
  (await (await caches.open(pageCache)).match("./", anyway)) ?? fetch(request);

/** The newest file while there is a network, else the one last used. */
async function useFile(request) {
  const first = await (await caches.open(pageCache)).match(request, anyway);
  if (first) return first;
  const used = await caches.open(usedCache);
  try {
    const response = await fetch(request);
    if (response.status === 200) await used.put(request, response.clone()).catch(() => {}); // a full device
    return response;
  } catch (error) {
    const kept = await used.match(request, anyway);
    if (kept) return kept;
    throw error;
  }
}
