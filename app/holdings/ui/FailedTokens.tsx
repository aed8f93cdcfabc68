import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { AssetsRetry } from './AssetsRetry';
import { RefreshButton } from './RefreshButton';
import { useFungiblesReload } from './usePortfolioReload';

/** Says why the tokens failed to load, and has a button to try again. */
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
