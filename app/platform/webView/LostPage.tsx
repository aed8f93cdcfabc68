import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { appState } from '../appState';

interface LostPageProps {
  /** Called as soon as the app is in the foreground and, on Android, the page's tab is visible. */
  onSight: () => void;
  children: ReactNode;
}

/** Replaces a page whose process the phone has ended. */
export function LostPage({ onSight, children }: LostPageProps) {
  // Android doesn't lay out a hidden tab, so a layout means there that the tab is visible.
  const [isLaidOut, setLaidOut] = useState(false);
  const look = useEffectEvent(() => {
    if (isLaidOut && appState.getCurrent() === 'active') onSight();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it must run again after the layout.
  useEffect(look, [isLaidOut]);
  useEffect(() => appState.subscribe(look), []);
  return (
    <View style={styles.place} onLayout={() => setLaidOut(true)}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ place: { flex: 1 } });
