import { useEffect, useEffectEvent } from 'react';
import type { SiteDataRemoverProps } from './types';

/** A page can't delete what the browser stores for other sites. */
export function SiteDataRemover({ onEnd }: SiteDataRemoverProps) {
  const end = useEffectEvent(onEnd);
  useEffect(() => void end(), []);
  return null;
}
