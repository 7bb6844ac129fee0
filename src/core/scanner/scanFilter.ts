const sameCodeMs = 1800;

/** Says whether a code counts. One held in front of the camera counts once, as long as it stays in sight. */
export function newScanFilter() {
  let lastCode = "";
  let lastSeen = 0;
  return (code: string, now: number): boolean => {
    const isStillThere = code === lastCode && now - lastSeen < sameCodeMs;
    lastCode = code;
    lastSeen = now;
    return !isStillThere;
  };
}
