import appLabels from 'app/design-system/labels/appLabels';

/** The lowest account index that isn't in `taken`. */
export function findNextAvailableIndex(taken: number[]): number {
  const candidates = Array.from({ length: taken.length + 1 }, (_, index) => index);
  return candidates.find(index => !taken.includes(index)) ?? taken.length;
}

/** Returns the next name in a series: "Wallet 4" if the highest name is "Wallet 3". */
export function toNextName(word: string, names: string[]): string {
  const numbered = new RegExp(`^${word} (\\d+)$`);
  const numbers = names.map(name => Number(numbered.exec(name)?.[1] ?? 0));
  return `${word} ${Math.max(0, ...numbers) + 1}`;
}

export const getNextAddressName = (nicknames: string[]): string =>
  toNextName(appLabels.manageWallet.address, nicknames);
