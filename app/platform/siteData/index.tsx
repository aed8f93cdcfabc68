import { useEffect, useEffectEvent } from 'react';
import type { SiteDataRemoverProps } from './types';

/** No page reaches what a browser keeps for others. */
export function SiteDataRemover({ onEnd }: SiteDataRemoverProps) {
  const end = useEffectEvent(onEnd);
  useEffect(() => void end(), []);
  return null;
}
