/*
 * Joins the stored recent recipients with the names of the user's accounts, and computes the list
 * again when either changes.
 */
import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { getAllRecentRecipient } from 'app/transactions/transfer/transferSlice';
import { useAllAccounts } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';

/** Whom the user has sent something lately, with the names of the user's own accounts. */
export function useRecentRecipient() {
  const recents = useAppSelector(state => state.transfer.recentRecipient);
  const accounts = useAllAccounts();
  return useMemo(() => {
    // The lookup below uses lower case, so an account's name is found only if its own address is
    // in lower case here.
    const names = new Map(accounts.map(({ address, nickname }) => [address, nickname]));
    return getAllRecentRecipient(recents).map(({ address }) => ({
      address,
      nickname: names.get(address.toLowerCase()) ?? appLabels.recipients.unnamedAccount,
    }));
  }, [recents, accounts]);
}
