import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { getAllRecentRecipient } from 'app/transactions/transfer/transferSlice';
import { useAllAccounts } from 'app/wallets/ui/useWallets';
import { isAddress } from 'kits/chains';
import { useMemo } from 'react';

/** The latest recipients, with the most recent one at the end. The user's own accounts have their names. */
export function useRecentRecipient() {
  const recents = useAppSelector(state => state.transfer.recentRecipient);
  const accounts = useAllAccounts();
  return useMemo(() => {
    const names = new Map(accounts.map(({ address, nickname }) => [address, nickname]));
    const addresses = getAllRecentRecipient(recents)
      .map(({ address }) => address)
      .filter(isAddress);
    const keys = addresses.map(address => address.toLowerCase());
    return addresses.flatMap((address, index) => {
      const key = address.toLowerCase();
      // An address may be stored several times, with different capitals.
      if (keys.lastIndexOf(key) !== index) return [];
      return { address, nickname: names.get(key) ?? appLabels.recipients.unnamedAccount };
    });
  }, [recents, accounts]);
}
