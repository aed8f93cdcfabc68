import { Portal, PortalHost } from '@gorhom/portal';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const HOST = 'overlays';

/** Renders its children above all screens and sheets, wherever the component itself is. */
export function Overlay({ children }: { children: ReactNode }) {
  return <Portal hostName={HOST}>{children}</Portal>;
}

/** Where overlays are rendered. The app's root mounts one, inside the host of the sheets. */
export function OverlayHost() {
  return (
    <View style={styles.host}>
      <PortalHost name={HOST} />
    </View>
  );
}

const styles = StyleSheet.create({
  host: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none', zIndex: 1 },
});
