import { type PaletteKey, palette } from 'app/design-system/tokens/palette';

const COLORS: PaletteKey[] = ['blue-4', 'yellow-3', 'pink-2', 'cyan-2', 'purple-2', 'white-0'];
const COUNT = 44;
/** Turns of a sunflower: neighbours are never alike, and there is no gap. */
const GOLDEN_ANGLE = 2.399963;

/** One piece of paper in the air. Lengths are parts of the screen's width. */
export interface Scrap {
  color: string;
  size: number;
  isRound: boolean;
  /** How far it flies sideways, and how high before it falls. */
  across: number;
  up: number;
  /** Whole turns on the way. */
  turns: number;
  /** When it leaves, as a part of the whole. */
  delay: number;
}

/** The same scraps each time, without any chance: pictures of the screen stay comparable. */
export const scraps: Scrap[] = Array.from({ length: COUNT }, (_, index) => {
  const reach = Math.sqrt((index + 1) / COUNT);
  const angle = index * GOLDEN_ANGLE;
  return {
    color: palette[COLORS[index % COLORS.length] ?? 'white-0'],
    size: 6 + (index % 4) * 2,
    isRound: index % 5 === 0,
    across: 0.62 * reach * Math.cos(angle),
    up: 0.35 + 0.3 * reach * Math.sin(angle),
    turns: 1 + (index % 3),
    delay: (index % 6) * 0.02,
  };
});
