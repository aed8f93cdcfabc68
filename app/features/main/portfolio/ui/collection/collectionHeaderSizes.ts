/** Below the safe area. */
export const BANNER_HEIGHT = 139;
export const COLLECTION_IMG_SIZE = 96;
/** How far the banner moves up while the page is scrolled by the banner's height. */
const TRANSLATE_Y = 63;
/** How far above the safe area's edge the logo's box begins once the header has collapsed. */
const COLLECTION_IMG_TRANSLATE_Y = 10;
const SIDE = 20;

/** The positions and scales of the header's parts at a scroll offset. */
export function placeHeader(offset: number, top: number, width: number) {
  'worklet';
  const folded = Math.min(Math.max(offset, 0), BANNER_HEIGHT) / BANNER_HEIGHT;
  const mix = (from: number, to: number) => from + (to - from) * folded;
  return {
    bannerY: 0 - TRANSLATE_Y * folded,
    // The banner grows while the page is pulled down.
    bannerScale: 1 + (0.2 * Math.max(-offset, 0)) / BANNER_HEIGHT,
    logoX: mix(SIDE, width / 2 - COLLECTION_IMG_SIZE / 2),
    logoY: mix(top + TRANSLATE_Y + 12, top - COLLECTION_IMG_TRANSLATE_Y),
    logoScale: mix(1, 0.4),
  };
}
