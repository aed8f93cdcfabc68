import { WalletType } from 'kits/wallet/WalletType';

/** The addresses that the device gets messages about: all but those it only watches, each once. */
export function toServedAddresses(accounts: { address: string; type: WalletType }[]): string[] {
  const served = accounts.filter(({ type }) => type !== WalletType.ADDRESS);
  return [...new Set(served.map(({ address }) => address))];
}
