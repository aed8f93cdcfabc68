/**
 * How the system knows of a text by itself: Android reads out what changes in an `aria-live` view, and iPhones lead
 * their reader into a new layer, whose name it is.
 */
export type KnownAs = 'live' | 'layer';

/** Has screen readers say a text that has just appeared. Browsers do so by its `role` or `aria-live`. */
export type Announce = (text: string, knownAs?: KnownAs) => void;
