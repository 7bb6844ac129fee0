import { useEffect, useRef, useState } from "react";

import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { wasTypedIn } from "../../core/forms/typedIn.ts";
import { flushAll } from "../../core/storage/flushAll.ts";
import { hasFailedStore, unsavedText } from "../../core/storage/storageTrouble.ts";
import { checkForUpdate, confirmBuild, installOnPhone, updaterKind } from "./updater.ts";

const firstCheckMs = 40_000;
const nextCheckMs = 30 * 60_000;

/** The host's updater as a view shows it; an automatic one asks by itself. Each view has a state of its own. */
export function useUpdater(isAutomatic: boolean, reload = () => location.reload()) {
  const [kind] = useState(updaterKind);
  const [{ ver, note }, setFound] = useState({ ver: "", note: "" });
  const [isBusy, setBusy] = useState(false);
  const tell = (text: string) => setFound((found) => ({ ...found, note: text }));

  const check = async (isManual: boolean) => {
    if (!kind) return;
    setBusy(true);
    const answer = await checkForUpdate(kind, isManual);
    setFound((found) => ({ ...found, ...answer }));
    setBusy(false);
  };

  const apply = async () => {
    if (kind === "win" && wasTypedIn.get() && !confirmQuestion(typedQuestion)) return;
    setBusy(true);
    if (kind === "and") tell(await installOnPhone());
    // The desktop program starts the version that it has downloaded when the page is loaded again.
    else if (await flushAll()) reload();
    else tell(unsavedText);
    setBusy(false);
  };

  const newestCheck = useRef(check);
  useEffect(() => {
    newestCheck.current = check;
  });
  useEffect(() => {
    // Updater views stand only where the books are open. Books that this version can't read are no proof that it works.
    if (kind === "win" && !hasFailedStore()) confirmBuild();
    if (!kind || !isAutomatic) return undefined;
    const look = () => void newestCheck.current(false);
    const first = setTimeout(look, firstCheckMs);
    const next = setInterval(look, nextCheckMs);
    return () => {
      clearTimeout(first);
      clearInterval(next);
    };
  }, [kind, isAutomatic]);

  return { kind, ver, note, isBusy, check: () => void check(true), apply: () => void apply() };
}

const typedQuestion = "فيه كلام مكتوب في الشاشة دي ممكن يكون لسه ما اتحفظش. تحب تحدّث دلوقتي؟";
