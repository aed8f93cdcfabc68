import { createContext, type EffectCallback, use, useEffect } from 'react';

export const InFrontContext = createContext(true);

/** Of the lists in the sheet's pages, only the one in front holds back a drag that would close the sheet. */
export function usePageFocus(attach: EffectCallback): void {
  const isInFront = use(InFrontContext);
  useEffect(() => (isInFront ? attach() : undefined), [isInFront, attach]);
}
