import type { Haptics, HapticType } from './types';

/** Alternating durations of vibration and pause, in ms. */
const patterns: Record<HapticType, number[]> = {
  selection: [5],
  impactLight: [10],
  impactMedium: [20],
  impactHeavy: [30],
  notificationSuccess: [10, 60, 20],
  notificationWarning: [20, 60, 20],
  notificationError: [20, 60, 20, 60, 20],
};

export const haptics: Haptics = {
  play(type) {
    if (typeof document !== 'undefined') navigator.vibrate?.(patterns[type]);
  },
};
