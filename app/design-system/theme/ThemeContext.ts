import { createContext, useContext } from 'react';
import type { ThemeMode } from './SorrelTheme';

export const ThemeContext = createContext<{
  themeMode: ThemeMode;
  /** Sets a mode, or toggles between "sun" and "moon" when called without one. */
  onSwitchTheme: (mode?: ThemeMode) => void;
}>({ themeMode: 'moon', onSwitchTheme: () => undefined });

export const useTheme = () => useContext(ThemeContext);
