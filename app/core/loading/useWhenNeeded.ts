import { type ComponentType, useEffect, useState } from 'react';
import { keepLoading } from './keepLoading';

/**
 * A component whose code is loaded when it is needed. With React's `lazy`, a failed download would break the whole
 * screen around it for good.
 */
export function useWhenNeeded<Props>(
  isNeeded: boolean,
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> | undefined {
  const [Component, setComponent] = useState<ComponentType<Props>>();
  useEffect(() => {
    if (isNeeded && !Component) void keepLoading(load).then(loaded => setComponent(() => loaded));
  }, [isNeeded, Component, load]);
  return Component;
}
