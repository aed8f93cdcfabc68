import appLabels from 'app/design-system/labels/appLabels';
import type { KitAccount } from 'kits/wallet';
import { WalletType } from 'kits/wallet/WalletType';

const { manageWallet, importPrivateKey, importAddress } = appLabels;

const NUMBERED_WALLET = new RegExp(`^${manageWallet.wallet} (\\d+)$`);

/** The name of a new wallet. Those of recovery phrases are numbered on from the greatest "Wallet n". */
export function nameWallet(type: WalletType, takenNames: string[]): string {
  if (type === WalletType.MPC) return manageWallet.mpcWallet;
  if (type === WalletType.PRIVATE_KEY) return importPrivateKey.walletName;
  if (type === WalletType.ADDRESS) return importAddress.walletName;
  const numbers = takenNames.map(name => Number(NUMBERED_WALLET.exec(name)?.[1] ?? 0));
  return `${manageWallet.wallet} ${Math.max(0, ...numbers) + 1}`;
}

/** The name of a new account; `position` is its place in the wallet. */
export function nameAccount({ type, index }: KitAccount, position: number): string {
  if (type === WalletType.PRIVATE_KEY) return `${importPrivateKey.accountName} ${position + 1}`;
  if (type === WalletType.ADDRESS) return `${importAddress.accountName} ${position + 1}`;
  return `${manageWallet.address} ${index + 1}`;
}
