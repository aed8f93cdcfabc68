import { createContext, type EffectCallback, use, useEffect } from 'react';

export const InFrontContext = createContext(true);

/**
 * Attaches a list to the sheet's drag gesture only while the list is in front: a hidden list mustn't keep a drag from
 * closing the sheet.
 */
export function usePageFocus(attach: EffectCallback): void {
  const isInFront = use(InFrontContext);
  useEffect(() => (isInFront ? attach() : undefined), [isInFront, attach]);
}
