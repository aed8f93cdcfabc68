import type { ScreenViews } from './types';

/**
 * Phones count nothing, and so nobody is asked. This is the place for `@react-native-firebase/analytics`, once it
 * comes in the version that the others of its family have.
 */
export const screenViews: ScreenViews = {
  requestPermission: async () => false,
  setEnabled: () => undefined,
  record: () => undefined,
};
