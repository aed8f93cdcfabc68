import { whenBackOnline } from 'app/platform/reachability/whenBackOnline';
import { useEffect, useState } from 'react';

/**
 * Remembers, like `useState`, which picture couldn't be loaded. Once the internet is back it may be there, so
 * that counts as `none` again.
 */
export function useFailure<Value>(none: Value) {
  const [failure, setFailure] = useState(none);
  useEffect(() => {
    if (failure !== none) return whenBackOnline(() => setFailure(none));
  }, [failure, none]);
  return [failure, setFailure] as const;
}
