/*
 * Draws an open and a crossed-out eye from one shared outline, so both icons keep the same shape.
 */
import { Path, Svg } from 'react-native-svg';

interface EyeProps {
  width?: number;
  height?: number;
  color?: string;
}

const EYE =
  'M8 0C4.4 0 1.4 2.1 0 5c1.4 2.9 4.4 5 8 5s6.6-2.1 8-5c-1.4-2.9-4.4-5-8-5Zm0 8.3A3.3 3.3 0 1 1 8 1.7a3.3 3.3 0 0 1 0 6.6ZM8 3a2 2 0 1 0 0 4 2 2 0 0 0 0-4Z';

export const EyeShow = ({ width = 16, height = 10, color = '#F1F3F9' }: EyeProps) => (
  <Svg width={width} height={height} viewBox="0 0 16 10">
    <Path d={EYE} fill={color} />
  </Svg>
);

/**
 * The box is 12 high and the outline 10, so it moves down by 1 to stay centred and leave room for
 * the stroke.
 */
export const EyeHide = ({ width = 16, height = 12, color = '#F1F3F9' }: EyeProps) => (
  <Svg width={width} height={height} viewBox="0 0 16 12">
    <Path d={EYE} y={1} fill={color} />
    <Path d="M2.5 11.5 13.5 0.5" stroke={color} strokeWidth={1.2} strokeLinecap="round" />
  </Svg>
);
