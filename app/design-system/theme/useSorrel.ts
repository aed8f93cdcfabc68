import { useTheme } from '@shopify/restyle';
import type { SorrelTheme } from './SorrelTheme';

/** The theme that the keys of colours, spacings, radii and text variants are resolved against. */
export const useSorrel = () => useTheme<SorrelTheme>();
