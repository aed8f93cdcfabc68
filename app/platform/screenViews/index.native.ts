import type { ScreenViews } from './types';

/**
 * Phones record no screen views, so they don't ask for permission. `@react-native-firebase/analytics` belongs here,
 * once it is available in the version of the other Firebase packages.
 */
export const screenViews: ScreenViews = {
  requestPermission: async () => false,
  setEnabled: () => undefined,
  record: () => undefined,
};
