/** Whether the current user has a right; "" is everybody's, "@" an admin's. */
export function hasRight(right: string): boolean {
  throw new Error(`not built yet: ${right}`);
}
