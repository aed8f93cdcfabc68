import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

export interface ViewShot {
  /** Returns a PNG of the view as a URI. Rejects where that isn't possible. */
  capture(view: RefObject<HostInstance | null>, width: number): Promise<string>;
}
