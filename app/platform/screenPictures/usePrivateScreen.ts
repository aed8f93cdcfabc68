import { screenPictures } from 'app/platform/screenPictures';
import { useEffect } from 'react';

/** Keeps the screen out of the device's pictures for as long as it shows a secret. */
export function usePrivateScreen(hasSecret: boolean): void {
  useEffect(() => (hasSecret ? screenPictures.prevent() : undefined), [hasSecret]);
}
