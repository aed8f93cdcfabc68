import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

/**
 * Makes a view that lies over the rest the only one that the keyboard reaches, as long as the
 * calling component is there. The key for leaving (Escape, or Android's back button) calls
 * `onCancel`. Of several such views the newest counts. While `isOn` is false, the view is one among the rest.
 */
export type UseModality = (
  view: RefObject<HostInstance | null>,
  onCancel: () => void,
  isOn?: boolean,
) => void;
