import type { ReactNode } from 'react';

/** Goes into a list's `refreshControl`: pulled down from its top, the list asks to be refreshed. */
export interface RefreshControlProps {
  refreshing: boolean;
  onRefresh: () => void;
  /** Where the sign comes to rest, from the list's top. */
  progressViewOffset?: number;
  tintColor: string;
  /** The list, which some platforms hand over. */
  children?: ReactNode;
}
