import type { ScreenViews } from './types';

let isOn = false;

// A developer finds the screens on the timeline of the browser's performance panel.
export const screenViews: ScreenViews = {
  requestPermission: async () => true,
  setEnabled(isEnabled) {
    isOn = isEnabled;
  },
  record(screenName) {
    if (isOn) performance.mark(`screen ${screenName}`);
  },
};
