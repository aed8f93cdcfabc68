import { useInsertionEffect, useRef, useState } from 'react';

/** A function that stays the same between renders and calls the one given at the last render. */
export function useMemoizedFn<This, Arguments extends unknown[], Result>(
  fn: (this: This, ...args: Arguments) => Result,
): (this: This, ...args: Arguments) => Result {
  const latest = useRef(fn);
  useInsertionEffect(() => {
    latest.current = fn;
  });
  const [stable] = useState(
    () =>
      function (this: This, ...args: Arguments) {
        return latest.current.apply(this, args);
      },
  );
  return stable;
}
