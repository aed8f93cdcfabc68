import { PortfolioSegment } from 'app/holdings/portfolioSlice';

export type PartEvent =
  'loadMoreTokens' | 'loadMoreCollections' | 'resetTokenList' | 'resetCollectionList';

const listeners = new Map<PartEvent, Set<() => void>>();

/**
 * Events from the home tab to the lists in it. Only the tab scrolls, so the lists can't notice themselves when its end
 * is reached.
 */
export const PortfolioPartEvents = {
  /** Returns a function that removes the listener. */
  listen(event: PartEvent, listener: () => void): () => void {
    const known = listeners.get(event) ?? new Set();
    listeners.set(event, known.add(listener));
    return () => void known.delete(listener);
  },
  emit(event: PartEvent): void {
    for (const listener of listeners.get(event) ?? []) listener();
  },
};

export const LOAD_MORE_EVENTS = {
  [PortfolioSegment.Tokens]: 'loadMoreTokens',
  [PortfolioSegment.Collections]: 'loadMoreCollections',
} as const satisfies Record<PortfolioSegment, PartEvent>;
