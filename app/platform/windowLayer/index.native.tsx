import { Fragment } from 'react';
import { Platform } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import type { WindowLayer as Layer } from './types';

const IOSWindowLayer: Layer = ({ children }) => (
  // What lies below stays reachable for screen readers: a toast must not take it away.
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={false}>
    {children}
  </FullWindowOverlay>
);

export const WindowLayer: Layer = Platform.OS === 'ios' ? IOSWindowLayer : Fragment;
