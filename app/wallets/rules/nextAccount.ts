import appLabels from 'app/design-system/labels/appLabels';

/** The lowest index of a phrase that isn't taken. */
export function findNextAvailableIndex(taken: number[]): number {
  const candidates = Array.from({ length: taken.length + 1 }, (_, index) => index);
  return candidates.find(index => !taken.includes(index)) ?? taken.length;
}

/** Such as "Wallet 4", if "Wallet 3" has the highest number of the names. */
export function numberOn(word: string, names: string[]): string {
  const numbered = new RegExp(`^${word} (\\d+)$`);
  const numbers = names.map(name => Number(numbered.exec(name)?.[1] ?? 0));
  return `${word} ${Math.max(0, ...numbers) + 1}`;
}

export const getNextAddressName = (nicknames: string[]): string =>
  numberOn(appLabels.manageWallet.address, nicknames);
