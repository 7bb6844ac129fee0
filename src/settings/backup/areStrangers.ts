type Accounts = readonly { id?: string }[];

/** Both sides have accounts, and not one is the same: perhaps the books of another shop. */
export function areStrangers(ours: Accounts = [], theirs: Accounts = []): boolean {
  const idsOf = (accounts: Accounts) =>
    accounts.flatMap(({ id }) => (id && !id.startsWith("c-seed-") ? [id] : []));
  const [own, other] = [new Set(idsOf(ours)), idsOf(theirs)];
  return own.size > 0 && other.length > 0 && !other.some((id) => own.has(id));
}
