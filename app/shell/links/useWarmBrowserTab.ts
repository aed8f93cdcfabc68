import { whenIdle } from 'app/design-system/time/waiting';
import { browserTab } from 'app/platform/browserTab';
import { useEffect } from 'react';

/** Gets the system's own browser ready for the pages that the app shows in it. */
export function useWarmBrowserTab(): void {
  useEffect(() => {
    whenIdle()
      .then(() => browserTab.warmUp())
      .catch(error => Log.error('Warm up in-app browser error', error));
  }, []);
}
