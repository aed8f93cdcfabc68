/*
 * Renders a button that reloads the tokens and shows a loading state until its reloads have ended.
 */
import { Button } from 'app/design-system';
import { useFungiblesReload } from 'app/holdings/ui/usePortfolioReload';
import { useState } from 'react';

/** Asks for the tokens anew, and shows that it does. */
export function RefreshButton() {
  const reload = useFungiblesReload();
  // A count, not a flag: if two reloads overlap, the first to end leaves 1, and the button keeps
  // loading.
  const [running, setRunning] = useState(0);
  const refresh = async () => {
    // The updater form matters, because `running` may be outdated after the `await`.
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
