import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

/**
 * Keeps the keyboard inside a view that covers the rest of the app, while the calling component is mounted. Escape, or
 * Android's back button, calls `onCancel`. If there are several such views, the newest one wins. While `isOn` is false,
 * the view behaves like any other.
 */
export type UseModality = (
  view: RefObject<HostInstance | null>,
  onCancel: () => void,
  isOn?: boolean,
) => void;
