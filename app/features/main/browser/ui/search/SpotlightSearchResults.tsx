import type { Ref } from 'react';

export interface SpotlightSearchResultsHandle {
  focus(): void;
  unfocus(): void;
}

/** Suggestions over the page while somebody types into the address bar. */
export function SpotlightSearchResults(_props: { ref: Ref<SpotlightSearchResultsHandle> }) {
  return null;
}
