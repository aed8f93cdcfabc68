import { whenBackOnline } from 'app/platform/reachability/whenBackOnline';
import { useEffect, useState } from 'react';

/**
 * Like `useState`, for the image that couldn't be loaded. Resets it to `none` once the device is back online, so that
 * the image is tried again.
 */
export function useFailure<Value>(none: Value) {
  const [failure, setFailure] = useState(none);
  useEffect(() => {
    if (failure !== none) return whenBackOnline(() => setFailure(none));
  }, [failure, none]);
  return [failure, setFailure] as const;
}
