import { hashCode } from './hashCode';

/** Any three neighbours of a row look good together, the last colour being next to the first. */
const PALETTES = [
  ['#136aec', '#3fd0f0', '#f6c453', '#f0568c', '#6f4bf2'],
  ['#ff7a59', '#ffd166', '#2ec4b6', '#1b6ca8', '#e0457b'],
  ['#5b2be0', '#f062c0', '#ffb36b', '#ff5d5d', '#3a86ff'],
  ['#0f9d78', '#b7e35a', '#fff0a8', '#2b9ed8', '#155e75'],
  ['#f72585', '#7209b7', '#4361ee', '#4cc9f0', '#ffd6e8'],
  ['#e4572e', '#f3a712', '#a8c686', '#669bbc', '#29335c'],
  ['#15c15d', '#0b7fab', '#8be9fd', '#c4b5fd', '#5145cd'],
  ['#ef476f', '#ff9a76', '#ffe29a', '#7bdff2', '#5465ff'],
  ['#00a6a6', '#bbdef0', '#f49f0a', '#e83f6f', '#2274a5'],
  ['#9b5de5', '#f15bb5', '#fee440', '#00bbf9', '#00d9b8'],
  ['#c1121f', '#fb8b24', '#fdf0d5', '#669bbc', '#0a5c8c'],
] as const;

/** The colours of a name's picture. */
export const getColors = (name: string): readonly string[] =>
  PALETTES[hashCode(name) % PALETTES.length] ?? PALETTES[0];
