/** Adds a line to the activity log. */
export function logActivity(action: string): void {
  throw new Error(`not built yet: ${action}`);
}
