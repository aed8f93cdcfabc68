import { screenCapture } from 'app/platform/screenCapture';
import { useEffect } from 'react';

/** Keeps the screen out of the app switcher and, on Android, out of screenshots while it shows a secret. */
export function usePrivateScreen(hasSecret: boolean): void {
  useEffect(() => (hasSecret ? screenCapture.prevent() : undefined), [hasSecret]);
}
