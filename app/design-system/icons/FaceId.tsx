/*
 * Draws a face between four corner brackets on a grid of 18 × 18, as one path in one theme colour.
 * The parts can be joined into one string because each starts with an absolute move and ends
 * closed.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { Path } from 'react-native-svg';
import { type ColorKeyOrValue, resolveColor } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';
import { GlyphBox } from './GlyphBox';

type FaceIdProps = {
  size?: number;
  color?: ColorKeyOrValue;
  style?: StyleProp<ViewStyle>;
};

export function FaceId({ size = 18, color = 'icon-default', style }: FaceIdProps) {
  const fill = resolveColor(useSorrel(), color);
  return (
    <GlyphBox grid={18} size={size} style={style}>
      <Path d={BRACKETS + EYES + NOSE + SMILE} fill={fill} fillRule="evenodd" clipRule="evenodd" />
    </GlyphBox>
  );
}

const BRACKETS =
  'M1 5.5V3.5A2.5 2.5 0 0 1 3.5 1H5.5A.6.6 0 0 1 5.5 2.2H3.5A1.3 1.3 0 0 0 2.2 3.5V5.5A.6.6 0 0 1 1 5.5Z' +
  'M17 5.5V3.5A2.5 2.5 0 0 0 14.5 1H12.5A.6.6 0 0 0 12.5 2.2H14.5A1.3 1.3 0 0 1 15.8 3.5V5.5A.6.6 0 0 0 17 5.5Z' +
  'M1 12.5V14.5A2.5 2.5 0 0 0 3.5 17H5.5A.6.6 0 0 0 5.5 15.8H3.5A1.3 1.3 0 0 1 2.2 14.5V12.5A.6.6 0 0 0 1 12.5Z' +
  'M17 12.5V14.5A2.5 2.5 0 0 1 14.5 17H12.5A.6.6 0 0 1 12.5 15.8H14.5A1.3 1.3 0 0 0 15.8 14.5V12.5A.6.6 0 0 1 17 12.5Z';
const EYES =
  'M5.4 6.4A.6.6 0 0 1 6.6 6.4V7.6A.6.6 0 0 1 5.4 7.6Z' +
  'M11.4 6.4A.6.6 0 0 1 12.6 6.4V7.6A.6.6 0 0 1 11.4 7.6Z';
/**
 * Keeps the brackets' thickness through its bend: 1.6 − 0.4 = 1.2.
 */
const NOSE =
  'M8.8 6.4A.6.6 0 0 1 10 6.4V9.2A1.6 1.6 0 0 1 8.4 10.8H8.2A.6.6 0 0 1 8.2 9.6H8.4A.4.4 0 0 0 8.8 9.2Z';
/**
 * Two arcs with radii of 4.8 and 3.6, again 1.2 apart.
 */
const SMILE =
  'M5.6 12.3A.6.6 0 0 1 6.45 11.45A3.6 3.6 0 0 0 11.55 11.45A.6.6 0 0 1 12.4 12.3A4.8 4.8 0 0 1 5.6 12.3Z';
