/*
 * Compares the running build with the last announcement. The card starts from the cached one, asks
 * once by itself when it opens where checking is possible, and again at a press. `release` holds
 * the announcement and `state` only the course of the check, so a failed check changes the
 * sentence but not the figures. A newer release also brings `NewRelease`, which puts the backup
 * before the download.
 */
import { useEffect, useRef, useState } from "react";

import { appBuild, appVersion } from "../../core/appInfo.ts";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { openExternal } from "../../core/host/openExternal.ts";
import { isEnglishUi } from "../../core/language/language.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { daysSinceFileBackup } from "../backup/daysSinceFileBackup.ts";
import {
  canCheckReleases,
  checkForRelease,
  downloadAddress,
  isNewer,
  readCachedRelease,
  type ReleaseInfo,
} from "./releaseCheck.ts";

/**
 * The keys are the states of a check. The empty one shows no line at all: either nothing was asked
 * yet or an announcement was found.
 */
const checkNotes = {
  "": "",
  chk: "بيفحص...",
  off: "مفيش اتصال بالنت. الفحص محتاج نت، ولو فيه إعلان قديم محفوظ بيظهر.",
  none: "مفيش إصدار جديد معلن لحد دلوقتي.",
};

/** The running version beside the one that the maker announced last. Where nothing can be checked it stands alone. */
export function ReleaseCard() {
  // The function itself is passed, so the cache is read for the first render only.
  const [release, setRelease] = useState(readCachedRelease);
  const [state, setState] = useState<keyof typeof checkNotes>("");
  const canCheck = canCheckReleases();

  const check = async () => {
    setState("chk");
    const answer = await checkForRelease();
    // "off" means that no answer came, and the known announcement stays. An undefined answer does
    // replace it: the feed was read and holds none.
    if (answer !== "off") setRelease(answer);
    setState(answer === "off" ? "off" : answer ? "" : "none");
  };
  // Keeps the effect from asking again when it runs a second time, as it does in React's strict
  // mode.
  const isOpened = useRef(false);
  useEffect(() => {
    if (canCheck && !isOpened.current) void check();
    isOpened.current = true;
  }, [canCheck]);

  // Also shown where no check is possible, provided a cached announcement exists.
  const announced = [
    {
      label: "آخر إصدار أعلنه المالك للعملاء (مش إصدار جهازك)",
      value: release ? <bdi>{release.ver}</bdi> : "-",
    },
    { label: "الحالة", value: standing(release) },
  ];
  return (
    <Group label="التحديث المستمر" heading>
      <Figures
        items={[{ label: "إصدارك", value: appVersion }, ...(canCheck || release ? announced : [])]}
      />
      {state && <output>{checkNotes[state]}</output>}
      {release && isNewer(release) && <NewRelease release={release} />}
      {canCheck && (
        <div className="tx-actions">
          <PlainButton variant="secondary" disabled={state === "chk"} onClick={() => void check()}>
            افحص دلوقتي
          </PlainButton>
        </div>
      )}
      <p>
        إزاي التطوير بيشتغل: التعديلات بتتعمل وبتتجرب عندنا الأول، وبعدين بتتنزّل كإصدار موقّع. البرنامج
        مش بيعدّل نفسه ومفيش حاجة بتنزل على جهازك من غير ما تثبّتها إنت. المالك هو اللي بيقرر إمتى
        إصدار جديد يتعلن للعملاء.
      </p>
    </Group>
  );
}

function standing(release: ReleaseInfo | undefined): string {
  if (!release) return "-";
  if (isNewer(release)) return isEnglishUi ? "Available" : "متاح";
  // Reached only when the release isn't newer: the same build number is up to date, another one
  // means that this device is ahead of the announcement.
  return release.vc === appBuild ? "محدّث" : "جهازك أحدث من الإعلان";
}

function NewRelease({ release }: { release: ReleaseInfo }) {
  // Empty when the address isn't usable; the download button is then left out, while the backup
  // button stays.
  const address = downloadAddress(release);
  return (
    <Callout
      tone="good"
      title={`فيه إصدار جديد ${release.ver}`}
      actions={
        <>
          <SectionButton to="backup">اعمل نسخة احتياطية</SectionButton>
          {address && (
            <PlainButton onClick={() => openExternal(address)}>تنزيل الإصدار الجديد</PlainButton>
          )}
        </>
      }
    >
      {release.n && <p data-nolang="1">{release.n}</p>}
      <p>
        <span>قبل التحديث: اعمل نسخة احتياطية.</span>{" "}
        <span>{lastBackup(daysSinceFileBackup())}</span>{" "}
        <span>بعدها نزّل الملف الجديد وثبّته فوق القديم. بياناتك بتفضل زي ما هي.</span>
      </p>
    </Callout>
  );
}

/**
 * 999 days or more stand for no file backup at all. So 0 reads as today, 12 as "12 يوم", and 999
 * as never.
 */
const lastBackup = (days: number) =>
  days >= 999
    ? "لسه ما عملتش نسخة ملف."
    : days === 0
      ? "آخر نسخة ملف النهاردة."
      : `آخر نسخة ملف من ${days} يوم.`;
