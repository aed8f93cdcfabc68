/*
 * Keeps the theme mode in state and hands it down through two contexts: one with the mode and its
 * switch, one with the theme for that mode. The status bar follows the mode only when asked to.
 */
import { type ReactNode, useCallback, useMemo, useState } from 'react';
import { StatusBar, StyleSheet } from 'react-native';
import { GestureRoot } from './GestureRoot';
import { ThemeCollection, type ThemeMode } from './SorrelTheme';
import { SorrelContext, ThemeContext } from './useSorrel';

type SorrelProviderProps = {
  /** "adaptive" gives light icons in the mode "moon" and dark ones in the others. */
  statusBar?: 'adaptive';
  children: ReactNode;
};

export function SorrelProvider({ statusBar, children }: SorrelProviderProps) {
  const [themeMode, setThemeMode] = useState<ThemeMode>('moon');
  const onSwitchTheme = useCallback((mode?: ThemeMode) => {
    // Without a mode, "moon" becomes "sun" and anything else, also "default", becomes "moon".
    setThemeMode(current => mode ?? (current === 'moon' ? 'sun' : 'moon'));
  }, []);
  // Keeps the same object until the mode changes, so that other renders don't re-render the
  // context's readers.
  const context = useMemo(() => ({ themeMode, onSwitchTheme }), [themeMode, onSwitchTheme]);
  const content = themeMode === 'moon' ? 'light-content' : 'dark-content';
  return (
    <GestureRoot style={styles.root}>
      <ThemeContext value={context}>
        <SorrelContext value={ThemeCollection[themeMode]}>
          <StatusBar barStyle={statusBar === 'adaptive' ? content : 'default'} />
          {children}
        </SorrelContext>
      </ThemeContext>
    </GestureRoot>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
