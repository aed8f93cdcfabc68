import { WalletType } from 'kits/wallet/WalletType';

/** The addresses that the device gets messages about: all but those it only watches. */
export function toServedAddresses(accounts: { address: string; type: WalletType }[]): string[] {
  return accounts.filter(({ type }) => type !== WalletType.ADDRESS).map(({ address }) => address);
}
