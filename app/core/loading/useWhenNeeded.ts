import { type ComponentType, useEffect, useState } from 'react';
import { keepLoading } from './keepLoading';

/**
 * A component whose code comes once it is needed. React's `lazy` would take the screen around it along when the
 * code can't be had, for good.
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
