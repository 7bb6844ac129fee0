/** Asks for the delete PIN when one is set; false when the user gives up. */
export function confirmDeletePin(): Promise<boolean> {
  throw new Error("not built yet");
}
