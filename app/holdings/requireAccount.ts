/** The address of the current account, for operations that make no sense without one. */
export function requireAccount(account: { address: string } | null): string {
  if (!account) throw new Error('Account not found');
  return account.address;
}
