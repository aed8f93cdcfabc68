/*
 * Renders a button that starts the given reload at each press and counts those still running.
 */
import { Button } from 'app/design-system';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { useState } from 'react';

/** Calls `reload`, and shows a spinner until it has ended. */
export function RefreshButton({ reload }: { reload: () => Promise<unknown> }) {
  // A count, not a flag: if two reloads overlap, the first to end leaves 1, and the spinner stays.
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
      {commonLabel.refresh}
    </Button>
  );
}
