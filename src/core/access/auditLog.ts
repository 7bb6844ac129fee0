/** Writes down a deletion, cancellation or restore with its reason. */
export function recordAudit(kind: string, what: string, why: string): void {
  throw new Error(`not built yet: ${kind} ${what} ${why}`);
}
