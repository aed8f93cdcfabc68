import { WalletType } from 'kits/wallet/WalletType';
import { useMemo } from 'react';
import { MAX_MPC_WALLET, MAX_SEED_WALLET } from '../rules/walletLimits';
import { useAllWallets } from './useWallets';

/** Whether the device holds as many wallets of a kind as it may. */
export function useCheckWalletLimit(): { mpcReachLimit: boolean; seedsReachLimit: boolean } {
  const wallets = useAllWallets();
  return useMemo(() => {
    const count = (wanted: WalletType) => wallets.filter(({ type }) => type === wanted).length;
    return {
      mpcReachLimit: count(WalletType.MPC) >= MAX_MPC_WALLET,
      seedsReachLimit: count(WalletType.SEED_PHRASE) >= MAX_SEED_WALLET,
    };
  }, [wallets]);
}
