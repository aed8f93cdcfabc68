import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { AssetsRetry } from './AssetsRetry';
import { RefreshButton } from './RefreshButton';
import { useCollectionsReload } from './usePortfolioReload';

/** Says why there are no collections to see, and lets the user ask for them anew. */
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
