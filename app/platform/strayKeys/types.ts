import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

/**
 * Hands on the keys that are typed while the focus is neither in the view nor in a text field, as long
 * as nothing lies over the view.
 */
export type UseStrayKeys = (
  view: RefObject<HostInstance | null>,
  isOn: boolean,
  onKey: (key: string) => void,
) => void;
