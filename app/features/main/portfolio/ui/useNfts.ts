import { Sig } from 'app/chains/Sig';
import { selectItemFromInfiniteEntitySet } from 'app/core/api/entitySet';
import { keepFirstPage, usePaging } from 'app/core/api/usePaging';
import { useAppDispatch } from 'app/core/store/hooks';
import type { Collection } from 'app/holdings/collections/Collection';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { type NftPage, nftsApi, useNftsInfiniteQuery } from 'app/holdings/collections/nfts';
import { useCollection } from 'app/holdings/ui/useCollections';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useMemo, useRef } from 'react';

/** Returns the argument of the endpoint `nfts` for the account's NFTs of a collection. */
function useNftsQuery(collection?: Collection) {
  const { chainConfigId = '', address = '', isCustom, name } = collection ?? {};
  const owner = useOwnerAddress();
  return useMemo(
    () => ({
      chain_config_id: chainConfigId,
      collection_address: address,
      addresses: [owner],
      is_custom: isCustom,
      collection_name: name,
    }),
    [chainConfigId, address, owner, isCustom, name],
  );
}

/** The account's NFTs of a collection, page by page. They are refetched when their number changes. */
export function useCollectionNfts(collection: Collection) {
  const question = useNftsQuery(collection);
  const query = useNftsInfiniteQuery(question, { refetchOnMountOrArgChange: true });
  const dispatch = useAppDispatch();
  useEffect(
    () => () => void dispatch(nftsApi.util.updateQueryData('nfts', question, keepFirstPage)),
    [dispatch, question],
  );
  const { refetch } = query;
  const amount = useCollection(collection.sigId)?.amount;
  const fetchedAmount = useRef(amount);
  useEffect(() => {
    if (fetchedAmount.current === amount) return;
    fetchedAmount.current = amount;
    refetch();
  }, [amount, refetch]);
  const pages = query.currentData?.pages;
  const nfts = useMemo(() => {
    const items = pages?.flatMap(page => page.items) ?? [];
    // After an NFT was sent away, the others move up, and one of them may be on two pages.
    return [...new Map(items.map(nft => [nft.sigId, nft])).values()];
  }, [pages]);
  return { ...usePaging(query), nfts };
}

/** An NFT from the cache. Sends no request. */
export function useNft(sigId: string): NftItem | undefined {
  // An NFT's `sigId` is that of its collection, followed by its own ID.
  const collection = useCollection(sigId.slice(0, sigId.lastIndexOf(Sig.separator)));
  return nftsApi.endpoints.nfts.useInfiniteQueryState(useNftsQuery(collection), {
    selectFromResult: ({ currentData }: { currentData?: { pages: NftPage[] } }) => ({
      nft: selectItemFromInfiniteEntitySet(sigId, currentData?.pages ?? []),
    }),
  }).nft;
}
