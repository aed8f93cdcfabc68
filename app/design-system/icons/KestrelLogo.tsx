/*
 * Fills the shared outline with a gradient between two blues of the palette, so there is no colour
 * to pass in.
 */
import { useId } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { palette } from '../tokens/palette';
import { GlyphBox } from './GlyphBox';
import { kestrelOutline } from './kestrelOutline';

type KestrelLogoProps = { size: number; style?: StyleProp<ViewStyle> };

/** The app's logo in its own colours. `Kestrel` is the same drawing in a colour of the theme. */
export function KestrelLogo({ size, style }: KestrelLogoProps) {
  // On the web, ids are shared by the whole page. One per instance keeps each logo tied to its own
  // gradient.
  const plumage = useId();
  // `userSpaceOnUse` puts the gradient's ends in grid units, so it scales with the drawing.
  return (
    <GlyphBox grid={256} size={size} style={style}>
      <Defs>
        <LinearGradient
          id={plumage}
          x1="56"
          y1="28"
          x2="176"
          y2="236"
          gradientUnits="userSpaceOnUse"
        >
          <Stop offset="0" stopColor={palette['blue-3']} />
          <Stop offset="1" stopColor={palette['blue-5']} />
        </LinearGradient>
      </Defs>
      <Path d={kestrelOutline} fill={`url(#${plumage})`} fillRule="evenodd" />
    </GlyphBox>
  );
}
