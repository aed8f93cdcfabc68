import { useAppSelector } from 'app/core/store/hooks';
import { AssetsRetry } from './AssetsRetry';
import { RefreshButton } from './RefreshButton';
import { useFungiblesReload } from './usePortfolioReload';

const OFFLINE = 'You’re offline. Your tokens will show as soon as you’re connected again.';

/** Says why there are no tokens to see, and lets the user ask for them anew. */
export function FailedTokens() {
  const isOffline = useAppSelector(state => state.app.isInternetReachable === false);
  return (
    <AssetsRetry
      isError
      errorMessage={isOffline ? OFFLINE : 'Failed to fetch the data.'}
      refreshControl={<RefreshButton reload={useFungiblesReload()} />}
    />
  );
}
