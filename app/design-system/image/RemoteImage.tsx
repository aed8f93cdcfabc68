import { Image, type ImageErrorEventData, type ImageProps } from 'expo-image';
import { memo, useEffect, useRef, useState } from 'react';

const RETRIES = 2;
const RETRY_DELAY_MS = 2000;

/** A picture from the network, kept in the cache. It is asked for again before it counts as failed. */
export const RemoteImage = memo(function RemoteImage({ onError, ...props }: ImageProps) {
  const [retries, setRetries] = useState(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const fail = (event: ImageErrorEventData) => {
    if (retries >= RETRIES) {
      onError?.(event);
      return;
    }
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setRetries(retries + 1), RETRY_DELAY_MS);
  };
  // A picture that is made anew loads its source again. Without a label it only decorates.
  return <Image key={retries} accessibilityLabel="" onError={fail} {...props} />;
});
