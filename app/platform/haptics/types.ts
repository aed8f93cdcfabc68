export type HapticType =
  | 'selection'
  | 'impactLight'
  | 'impactMedium'
  | 'impactHeavy'
  | 'notificationSuccess'
  | 'notificationWarning'
  | 'notificationError';

export interface Haptics {
  /** Does nothing on a device that can't, or whose owner has switched haptics off. */
  play(type: HapticType): void;
}
