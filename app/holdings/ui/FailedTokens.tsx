import { useAppSelector } from 'app/core/store/hooks';
import { Button } from 'app/design-system';
import { useState } from 'react';
import { AssetsRetry } from './AssetsRetry';
import { useFungiblesReload } from './usePortfolioReload';

const OFFLINE = 'You’re offline. Your tokens will show as soon as you’re connected again.';

/** Says why there are no tokens to see, and lets the user ask for them anew. */
export function FailedTokens() {
  const isOffline = useAppSelector(state => state.app.isInternetReachable === false);
  return (
    <AssetsRetry
      isError
      errorMessage={isOffline ? OFFLINE : 'Failed to fetch the data.'}
      refreshControl={<RefreshButton />}
    />
  );
}

/** Shows that it asks. */
function RefreshButton() {
  const reload = useFungiblesReload();
  const [running, setRunning] = useState(0);
  const refresh = async () => {
    setRunning(count => count + 1);
    await reload();
    setRunning(count => count - 1);
  };
  return (
    <Button
      variant="subtle"
      size="small"
      mt="24"
      loading={running > 0}
      loadingType="children-contains"
      onPress={refresh}
    >
      Refresh
    </Button>
  );
}
