import { whenBackOnline } from 'app/platform/reachability/whenBackOnline';
import { Image, type ImageErrorEventData, type ImageProps } from 'expo-image';
import { memo, useEffect, useRef, useState } from 'react';

const TRIES = 3;
const RETRY_DELAY_MS = 2000;

/**
 * An image from the network, which is cached. It is requested three times before it counts as failed, and again when
 * the device is back online.
 */
export const RemoteImage = memo(function RemoteImage({ onError, ...props }: ImageProps) {
  const [failures, setFailures] = useState(0);
  const stopWaiting = useRef<() => void>(undefined);
  useEffect(() => () => stopWaiting.current?.(), []);

  const fail = (event: ImageErrorEventData) => {
    stopWaiting.current?.();
    const tryAgain = () => setFailures(failures + 1);
    if ((failures + 1) % TRIES !== 0) {
      const timer = setTimeout(tryAgain, RETRY_DELAY_MS);
      stopWaiting.current = () => clearTimeout(timer);
      return;
    }
    stopWaiting.current = whenBackOnline(tryAgain);
    onError?.(event);
  };
  // A new `key` mounts the image again, which reloads its source. An image without a label is decorative.
  return <Image key={failures} accessibilityLabel="" onError={fail} {...props} />;
});
