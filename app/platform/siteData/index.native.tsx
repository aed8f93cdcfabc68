import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView } from 'react-native-webview';
import type { SiteDataRemoverProps } from './types';

/**
 * How long to wait before the data is deleted. Pages that were just closed may still store something, and Android
 * ignores commands to a web view that is too new.
 */
const PAGES_END_MS = 1000;
/** The time that the deletion gets. Phones don't report when it is complete. */
const REMOVAL_MS = 3000;

export function SiteDataRemover({ onEnd }: SiteDataRemoverProps) {
  const page = useRef<WebView<object>>(null);
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    // This deletes cookies and storage only because `scripts/native/withForgottenSites.cjs` extends it.
    const removal = setTimeout(() => page.current?.clearCache?.(true), PAGES_END_MS);
    const ending = setTimeout(() => end(), PAGES_END_MS + REMOVAL_MS);
    return () => {
      clearTimeout(removal);
      clearTimeout(ending);
    };
  }, []);
  return (
    <View aria-hidden style={styles.nowhere}>
      <WebView<object> ref={page} source={{ html: '' }} />
    </View>
  );
}

const styles = StyleSheet.create({
  nowhere: { position: 'absolute', width: 0, height: 0, overflow: 'hidden', pointerEvents: 'none' },
});
