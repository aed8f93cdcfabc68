import appLabels from 'app/design-system/labels/appLabels';

/** The lowest place of a phrase that no account takes. */
export function findNextAvailableIndex(taken: number[]): number {
  const candidates = Array.from({ length: taken.length + 1 }, (_, index) => index);
  return candidates.find(index => !taken.includes(index)) ?? taken.length;
}

const NUMBERED = new RegExp(`^${appLabels.manageWallet.address} (\\d+)$`);

/** Goes on from the greatest "Address n". */
export function getNextAddressName(nicknames: string[]): string {
  const numbers = nicknames.map(name => Number(NUMBERED.exec(name)?.[1] ?? 0));
  return `${appLabels.manageWallet.address} ${Math.max(0, ...numbers) + 1}`;
}
