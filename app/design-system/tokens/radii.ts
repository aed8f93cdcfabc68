export const radii = {
  '0': 0,
  '8': 8,
  '12': 12,
  '16': 16,
  '20': 20,
  '32': 32,
  'button-square': 0,
  'button-less-rounded': 8,
  'card-image': 12,
  'pop-over': 12,
  card: 16,
  'modal-window': 20,
  'button-rounded': 32,
  'button-mobile': 32,
  input: 32,
  /** Larger than half of any component, so that a square becomes a circle. */
  circle: 999,
} as const;

export type RadiusKey = keyof typeof radii;
