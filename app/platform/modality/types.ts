import type { HostInstance } from 'react-native';

export interface Modality {
  /**
   * Makes a view that lies over the rest the only one that the keyboard reaches. The key for
   * leaving (Escape, or Android's back button) calls `onCancel`, and does nothing without it.
   * Returns what ends it. Of several such views the newest counts.
   */
  enter(view: HostInstance, onCancel?: () => void): () => void;
}
