/*
 * Picks the layer once, when the module loads: an overlay window on iOS, and on other systems the
 * bare children, where isModal has no effect.
 */
import { Platform } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import type { WindowLayer as Layer } from './types';

// The package's overlay is modal by default.
const IOSWindowLayer: Layer = ({ isModal = false, children }) => (
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={isModal}>
    {children}
  </FullWindowOverlay>
);

export const WindowLayer: Layer =
  Platform.OS === 'ios' ? IOSWindowLayer : ({ children }) => children;
