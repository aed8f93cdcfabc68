import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { AssetsRetry } from './AssetsRetry';
import { RefreshButton } from './RefreshButton';
import { useFungiblesReload } from './usePortfolioReload';

/** Says why there are no tokens to see, and lets the user ask for them anew. */
export function FailedTokens() {
  const isOffline = useAppSelector(state => state.app.isInternetReachable === false);
  return (
    <AssetsRetry
      isError
      errorMessage={isOffline ? appLabels.manageTokens.offline : appLabels.holdings.failed}
      refreshControl={<RefreshButton reload={useFungiblesReload()} />}
    />
  );
}
