import { Portal, PortalHost } from '@gorhom/portal';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const HOST = 'overlays';

/** Shows its content above all screens and sheets, wherever it stands itself. */
export function Overlay({ children }: { children: ReactNode }) {
  return <Portal hostName={HOST}>{children}</Portal>;
}

/** The place where overlays are drawn. The root mounts one, inside the host of the sheets. */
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
