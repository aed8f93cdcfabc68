import { setupListeners } from '@reduxjs/toolkit/query';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { ONE_MINUTE, ONE_SECOND } from 'app/design-system/time/durations';
import { useCollectionsQuery } from 'app/holdings/collections/collections';
import { type HoldingsQuery, selectHoldingsQuery } from 'app/holdings/holdingsQuery';
import { useFiatTokensQuery } from 'app/holdings/tokens/fiatTokens';
import { useFungibleTokensQuery } from 'app/holdings/tokens/fungibleTokens';
import { useFungibleTokenList } from 'app/holdings/ui/useTokens';
import { reachability } from 'app/platform/reachability';
import { isAddress } from 'kits/chains';
import { memo, useEffect, useMemo, useState } from 'react';

const POLLING = {
  refetchOnMountOrArgChange: true,
  refetchOnReconnect: true,
  pollingInterval: 30 * ONE_SECOND,
};

/**
 * Keeps asking what the account holds, for all screens. It has no look of its own, and none of its
 * parts draws the home tab anew.
 */
export const PortfolioHandler = memo(function PortfolioHandler() {
  useReconnection();
  return (
    <>
      <FungiblesHandler />
      <FiatHandler />
      <CollectionsHandler />
    </>
  );
});

/** Tells the caches when the internet is back: what says `refetchOnReconnect` is asked for again then. */
function useReconnection() {
  const dispatch = useAppDispatch();
  useEffect(
    () =>
      setupListeners(dispatch, (_dispatch, { onOnline, onOffline }) =>
        reachability.subscribe(isReachable => {
          dispatch(isReachable === false ? onOffline() : onOnline());
        }),
      ),
    [dispatch],
  );
}

function useStandingQuery() {
  const query = useAppSelector(selectHoldingsQuery);
  const isFocused = useAppFocus();
  const canAsk = isAddress(query.addresses[0] ?? '') && query.chain_config_ids.length > 0;
  return [query, { ...POLLING, skip: !isFocused || !canAsk }] as const;
}

interface QueryRun {
  originalArgs?: HoldingsQuery;
  isFetching: boolean;
  refetch: () => unknown;
}

/**
 * While an answer is under way, the same holdings aren't asked for again, though a setting may have
 * changed meanwhile. It counts as soon as the older answer is there.
 */
function useLatestSettings(query: HoldingsQuery, { originalArgs, isFetching, refetch }: QueryRun) {
  const isOutdated =
    !isFetching &&
    originalArgs !== undefined &&
    originalArgs.exclude_unverified !== query.exclude_unverified;
  useEffect(() => {
    if (isOutdated) refetch();
  }, [isOutdated, refetch]);
}

function FungiblesHandler() {
  const [query, options] = useStandingQuery();
  useLatestSettings(query, useFungibleTokensQuery(query, options));
  return null;
}

function CollectionsHandler() {
  const [query, options] = useStandingQuery();
  useLatestSettings(query, useCollectionsQuery(query, options));
  return null;
}

/** The list comes with its prices: these begin to be asked for a minute later. */
function FiatHandler() {
  const { tokens } = useFungibleTokenList();
  const [isEarly, setEarly] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setEarly(false), ONE_MINUTE);
    return () => clearTimeout(timer);
  }, []);
  const asked = useMemo(
    () => tokens?.map(({ chainId, address }) => ({ chain_id: chainId, address })) ?? [],
    [tokens],
  );
  useFiatTokensQuery({ tokens: asked }, { ...POLLING, skip: isEarly || asked.length === 0 });
  return null;
}
