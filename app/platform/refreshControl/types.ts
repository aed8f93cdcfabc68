import type { ReactNode } from 'react';

/** For a list's `refreshControl`. Pulling the list down from its top calls `onRefresh`. */
export interface RefreshControlProps {
  refreshing: boolean;
  onRefresh: () => void;
  /** Where the spinner appears, in px below the list's top. */
  progressViewOffset?: number;
  tintColor: string;
  /** The list. Some platforms pass it, and expect it to be rendered here. */
  children?: ReactNode;
}
