import { requestTrackingPermissionsAsync } from 'expo-tracking-transparency';
import type { ScreenViews } from './types';

export const screenViews: ScreenViews = {
  async requestPermission() {
    const { granted } = await requestTrackingPermissionsAsync();
    return granted;
  },
  // No counting service is built in yet. It goes here, off until it is enabled.
  setEnabled: () => undefined,
  record: () => undefined,
};
