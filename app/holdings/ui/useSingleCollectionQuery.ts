import { Sig } from 'app/chains/Sig';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { isAddress } from 'kits/chains';
import { useCallback } from 'react';
import { type CollectionDetail, useLazyCollectionInfoQuery } from '../collections/collectionInfo';

const ALWAYS_FRESH = { refetchOnFocus: true, refetchOnReconnect: true };

/**
 * Returns a function that fetches a collection's statistics. It resolves with `null` if `sigId` isn't the ID of a
 * collection, and with `undefined` if the request fails.
 */
export function useSingleCollectionQuery(sigId: string) {
  const account = useOwnerAddress();
  const [fetchInfo] = useLazyCollectionInfoQuery(ALWAYS_FRESH);
  const { chainConfigId = '', salt: collectionAddress = '' } = Sig.unwrap(sigId) ?? {};
  return useCallback(async (): Promise<CollectionDetail | null | undefined> => {
    if (!chainConfigId || !isAddress(collectionAddress)) return null;
    return (await fetchInfo({ account, chainConfigId, collectionAddress })).data;
  }, [fetchInfo, account, chainConfigId, collectionAddress]);
}
