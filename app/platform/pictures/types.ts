import type { HostInstance } from 'react-native';

export interface Pictures {
  /** Saves an image of the view to the user's photos. Resolves with "denied" if the user doesn't allow it. */
  save(view: HostInstance, name: string): Promise<'saved' | 'denied'>;
  /** Shares an image of the view with another app. Resolves with whether the user chose one. */
  share(view: HostInstance, name: string): Promise<boolean>;
  /** Lets the user choose a photo. Resolves with its URL. */
  pick(): Promise<string | undefined>;
}
