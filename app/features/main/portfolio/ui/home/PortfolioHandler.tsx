import { setupListeners } from '@reduxjs/toolkit/query';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { ONE_MINUTE, ONE_SECOND } from 'app/design-system/time/durations';
import { useCollectionsQuery } from 'app/holdings/collections/collections';
import { selectHoldingsQuery } from 'app/holdings/holdingsQuery';
import { useFiatTokensQuery } from 'app/holdings/tokens/fiatTokens';
import { useFungibleTokensQuery } from 'app/holdings/tokens/fungibleTokens';
import { useFungibleTokenList } from 'app/holdings/ui/useTokens';
import { whenBackOnline } from 'app/platform/reachability/whenBackOnline';
import { isAddress } from 'kits/chains';
import { memo, useEffect, useMemo, useState } from 'react';

const POLLING = {
  refetchOnMountOrArgChange: true,
  refetchOnReconnect: true,
  pollingInterval: 30 * ONE_SECOND,
};

/** Polls the account's holdings for all screens. It renders nothing, and new data doesn't re-render the home tab. */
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

/** Notifies RTK Query when the device is online again, so that queries with `refetchOnReconnect` are refetched. */
function useReconnection() {
  const dispatch = useAppDispatch();
  useEffect(
    () =>
      setupListeners(dispatch, (_dispatch, { onOnline }) =>
        whenBackOnline(() => dispatch(onOnline())),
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

function FungiblesHandler() {
  useFungibleTokensQuery(...useStandingQuery());
  return null;
}

function CollectionsHandler() {
  useCollectionsQuery(...useStandingQuery());
  return null;
}

/**
 * Polls the prices of all listed tokens, starting after a minute. The rows of the home tab don't need these prices: the
 * list of tokens comes with its own.
 */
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
