import { createContext, useContext } from 'react';
import { dark, type ThemeMode } from './SorrelTheme';

export const SorrelContext = createContext(dark);

/** The current theme, which has the values for the keys of colours, spacings, radii and text variants. */
export const useSorrel = () => useContext(SorrelContext);

export const ThemeContext = createContext<{
  themeMode: ThemeMode;
  /** Sets a mode, or toggles between "sun" and "moon" when called without one. */
  onSwitchTheme: (mode?: ThemeMode) => void;
}>({ themeMode: 'moon', onSwitchTheme: () => undefined });

export const useTheme = () => useContext(ThemeContext);
