/*
 * Maps the purpose of a colour to a key of the palette, not to a colour value, so a consumer still
 * has to look the key up. Surfaces and borders are listed one by one, whereas `toned` writes the
 * shared tones out twice, once for texts and once for icons. With 30 surface names and 15 tones
 * for two roles, the result has 60 names.
 */
import type { PaletteKey } from './palette';

/**
 * `satisfies` rejects a value that isn't in the palette, yet keeps the literal names for `keyof`.
 */
const surfaces = {
  'background-default': 'black-9',
  'background-overlay': 'opacity-black-70%',
  'surface-default': 'black-8',
  'surface-subdued': 'black-7',
  'surface-neutral': 'black-7',
  'surface-neutral-subdued': 'black-6',
  'surface-neutral-opacity': 'opacity-black-60%',
  'surface-skeleton-loaderer': 'white-0',
  'surface-highlight': 'blue-9',
  'surface-highlight-subdued': 'blue-8',
  'surface-highlight-opacity': 'blue-opacity-dark',
  'surface-success': 'green-9',
  'surface-success-subdued': 'green-8',
  'surface-success-opacity': 'green-opacity-dark',
  'surface-warning': 'yellow-9',
  'surface-warning-subdued': 'yellow-8',
  'surface-warning-opacity': 'yellow-opacity-dark',
  'surface-critical': 'red-9',
  'surface-critical-subdued': 'red-8',
  'surface-critical-opacity': 'red-opacity-dark',
  'border-default': 'black-6',
  'border-subdued': 'black-5',
  'border-critical': 'red-8',
  'border-critical-subdued': 'red-7',
  'border-warning': 'yellow-8',
  'border-warning-subdued': 'yellow-7',
  'border-success': 'green-8',
  'border-success-subdued': 'green-7',
  'border-hightlight': 'blue-8',
  'border-highlight-subdued': 'blue-7',
} as const satisfies Record<string, PaletteKey>;

/** Texts and icons share their tones: a label and its icon have one colour. */
const tones = {
  default: 'white-1',
  'on-primary': 'black-8',
  subdued: 'opacity-white-75%',
  'on-secondary': 'white-1',
  disable: 'opacity-white-30%',
  'on-subdued': 'opacity-white-75%',
  critical: 'red-4',
  'on-disable': 'opacity-white-30%',
  warning: 'yellow-4',
  'on-accent': 'white-0',
  success: 'green-4',
  'on-secondary-plain': 'blue-5',
  highlight: 'blue-4',
  'on-critical': 'white-0',
  'on-critical-plain': 'red-4',
} as const satisfies Record<string, PaletteKey>;

/**
 * A tone added to `tones` appears in both roles, in the types too.
 */
type Tone = keyof typeof tones;

function toned<Role extends string>(role: Role): Record<`${Role}-${Tone}`, PaletteKey> {
  // For the role "text", the tone "on-critical" becomes "text-on-critical" and keeps the key
  // "white-0". The cast restores the names that `Object.fromEntries` loses.
  return Object.fromEntries(
    Object.entries(tones).map(([tone, key]) => [`${role}-${tone}`, key]),
  ) as Record<`${Role}-${Tone}`, PaletteKey>;
}

/** What a colour is for, by role and tone: "text-subdued", "surface-neutral-subdued". */
export const semanticColors = { ...surfaces, ...toned('text'), ...toned('icon') };
