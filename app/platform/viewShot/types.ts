import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

export interface ViewShot {
  /** A PNG of what the view shows, as a URI; fails where that can't be had. */
  capture(view: RefObject<HostInstance | null>, width: number): Promise<string>;
}
