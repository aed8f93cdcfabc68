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

/** The question for what the account holds of a collection. */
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

/** The account's pieces of a collection, page by page. They are asked for anew when their number changes. */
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
  const askedAt = useRef(amount);
  useEffect(() => {
    if (askedAt.current === amount) return;
    askedAt.current = amount;
    refetch();
  }, [amount, refetch]);
  const pages = query.currentData?.pages;
  const nfts = useMemo(() => {
    const items = pages?.flatMap(page => page.items) ?? [];
    // A piece that was sent away meanwhile moves the others, and one comes twice.
    return [...new Map(items.map(nft => [nft.sigId, nft])).values()];
  }, [pages]);
  return { ...usePaging(query), nfts };
}

/** What is known of one piece, without asking for it. */
export function useNft(sigId: string): NftItem | undefined {
  // A piece's id is that of its collection and its own.
  const collection = useCollection(sigId.slice(0, sigId.lastIndexOf(Sig.separator)));
  return nftsApi.endpoints.nfts.useInfiniteQueryState(useNftsQuery(collection), {
    selectFromResult: ({ currentData }: { currentData?: { pages: NftPage[] } }) => ({
      nft: selectItemFromInfiniteEntitySet(sigId, currentData?.pages ?? []),
    }),
  }).nft;
}
