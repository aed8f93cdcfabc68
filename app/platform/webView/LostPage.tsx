import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { appState } from '../appState';

interface LostPageProps {
  /** Called as soon as somebody could see the page. */
  onSight: () => void;
  children: ReactNode;
}

/** Stands in for a page that the phone has ended. */
export function LostPage({ onSight, children }: LostPageProps) {
  // Phones lay out nothing in a hidden tab.
  const [isLaidOut, setLaidOut] = useState(false);
  const look = useEffectEvent(() => {
    if (isLaidOut && appState.getCurrent() === 'active') onSight();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the layout is what it looks at.
  useEffect(look, [isLaidOut]);
  useEffect(() => appState.subscribe(look), []);
  return (
    <View style={styles.place} onLayout={() => setLaidOut(true)}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ place: { flex: 1 } });
