import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { AssetsRetry } from './AssetsRetry';
import { RefreshButton } from './RefreshButton';
import { useCollectionsReload } from './usePortfolioReload';

/** Says why the collections failed to load, and has a button to try again. */
export function FailedCollections() {
  const isOffline = useAppSelector(state => state.app.isInternetReachable === false);
  return (
    <AssetsRetry
      isNft
      isError
      errorMessage={isOffline ? appLabels.manageNfts.offline : appLabels.holdings.failed}
      refreshControl={<RefreshButton reload={useCollectionsReload()} />}
    />
  );
}
