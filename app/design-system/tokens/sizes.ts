const namedSteps = {
  none: 0,
  XXS: 2,
  XS: 4,
  S: 8,
  M: 12,
  L: 16,
  XL: 20,
  '2xl': 24,
  '3xl': 32,
  '4xl': 48,
  '5xl': 80,
} as const;

type Digit = '0' | '2' | '4' | '6' | '8';
type Tens = '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9';
type EvenStep = Digit | `${Tens}${Digit}` | '100';

/** Such as `{ 0: 0, 2: 2, 4: 4 }` for a limit of 4. Values are in points. */
function evenSteps(limit: number): Record<EvenStep, number> {
  const steps = Array.from({ length: limit / 2 + 1 }, (_, index) => index * 2);
  return Object.fromEntries(steps.map(step => [String(step), step])) as Record<EvenStep, number>;
}

export const spacing = { ...namedSteps, ...evenSteps(100) };

export type SpacingKey = keyof typeof spacing;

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
