import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

/**
 * Calls `onKey` with keys that are typed while the focus is neither in the view nor in a text field. Ignores them while
 * something covers the view.
 */
export type UseUnfocusedKeys = (
  view: RefObject<HostInstance | null>,
  isOn: boolean,
  onKey: (key: string) => void,
) => void;
