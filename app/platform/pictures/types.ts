import type { HostInstance } from 'react-native';

export interface Pictures {
  /** Keeps what a view shows among the person's photos. Answers "denied" when they don't allow it. */
  save(view: HostInstance, name: string): Promise<'saved' | 'denied'>;
  /** Hands what a view shows to another app. Answers whether the person chose one. */
  share(view: HostInstance, name: string): Promise<boolean>;
  /** Lets the person choose a photo, and gives its address. */
  pick(): Promise<string | undefined>;
}
