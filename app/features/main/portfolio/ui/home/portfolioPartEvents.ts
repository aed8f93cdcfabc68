import { PortfolioSegment } from 'app/holdings/portfolioSlice';

export type PartEvent =
  'loadMoreTokens' | 'loadMoreCollections' | 'resetTokenList' | 'resetCollectionList';

const listeners = new Map<PartEvent, Set<() => void>>();

/** By which the home tab, which scrolls, reaches the lists in it, which don't. */
export const PortfolioPartEvents = {
  /** Returns what ends the listening. */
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
