/**
 * Texts that one platform's screen reader reads by itself, so they aren't announced there. "live": Android reads
 * changes in an `aria-live` view. "layer": iOS moves the focus into a new layer and reads its name.
 */
export type KnownAs = 'live' | 'layer';

/** Makes screen readers read a text that has just appeared. In browsers, its `role` or `aria-live` does so. */
export type Announce = (text: string, knownAs?: KnownAs) => void;
