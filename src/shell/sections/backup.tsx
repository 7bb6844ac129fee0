import { memo } from "react";

import { builtInGoogleClient, googleClientConfig } from "../../core/access/googleClient.ts";
import { hasDriveBridge } from "../../core/host/driveBridge.ts";
import { live, useLive } from "../../core/live.ts";
import { RecycleBinScreen } from "../../settings/bin/RecycleBinScreen.tsx";
import { SyncScreen } from "../../settings/sync/SyncScreen.tsx";
import type { SyncInputs } from "../../settings/sync/SyncSignIn.tsx";
import { stores } from "../books/books.ts";
import { goToSection } from "../navigation/navigation.ts";
import { restoreFromBin } from "../postings/callbacks.ts";
import { runDriveSync } from "../sync/driveSync.ts";
import { finishSignInFromLink, startGoogleSignIn, stopDriveSync } from "../sync/googleSignIn.ts";
import { strangeBooks } from "../sync/syncDevice.ts";
import { isDriveFileDamaged, syncStatus } from "../sync/syncStatus.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const RecycleBin = memo(RecycleBinScreen);

const noInputs: SyncInputs = { cid: "", sec: "", link: "" };
/** Google's page lies between typing and pasting: the fields wait. */
const syncInputs = live(noInputs);

const signIn = () => void startGoogleSignIn(syncInputs.get());
const signInFromLink = async () => {
  const inputs = syncInputs.get();
  if (await finishSignInFromLink(inputs.link, inputs)) syncInputs.set({ ...inputs, link: "" });
};
const join = () => {
  strangeBooks.set("yes");
  void runDriveSync();
};

export const backupSections: SectionScreens = {
  sync: function SyncSection() {
    const { on, email } = useLive(stores.sync);
    const inputs = useLive(syncInputs);
    const stored = googleClientConfig();
    return (
      <SyncScreen
        hasDrive={hasDriveBridge()}
        isOn={on}
        email={email}
        status={useLive(syncStatus)}
        isFileDamaged={useLive(isDriveFileDamaged)}
        isAskingToJoin={useLive(strangeBooks) === "asked"}
        hasBuiltInClient={builtInGoogleClient.cid !== ""}
        inputs={{ ...inputs, cid: inputs.cid || stored.cid, sec: inputs.sec || stored.sec }}
        setInputs={syncInputs.set}
        onSignIn={signIn}
        onLink={() => void signInFromLink()}
        onSync={() => void runDriveSync()}
        onStop={() => void stopDriveSync()}
        onRewrite={() => void runDriveSync({ isRewriting: true })}
        onJoin={join}
      />
    );
  },
  bin: function BinSection() {
    return <RecycleBin recs={useLive(stores.bin)} onRestore={restoreFromBin} go={goToSection} />;
  },
};
