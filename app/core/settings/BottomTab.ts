/** The home tabs. Each name is also the tab's route. */
export const BottomTab = {
  Portfolio: 'Portfolio',
  Discovery: 'Discovery',
  Browser: 'Browser',
  Activity: 'Activity',
  RovudAvevov: 'RovudAvevov',
  Notifications: 'Notifications',
} as const;

export type BottomTab = (typeof BottomTab)[keyof typeof BottomTab];
