import { createContext, useContext } from 'react';
import { dark } from './SorrelTheme';

export const SorrelContext = createContext(dark);

/** The theme that the keys of colours, spacings, radii and text variants are resolved against. */
export const useSorrel = () => useContext(SorrelContext);
