/*
 * Draws the logo on a rounded tile with a diagonal blue gradient. The caller gives one edge
 * length, and the corner radius and the logo are fractions of it: a size of 100 gives a radius of
 * 26 and a logo of 72.
 */
import { View } from 'app/design-system';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import { palette } from 'app/design-system/tokens/palette';
import { LinearGradient } from 'expo-linear-gradient';

/**
 * `as const` keeps this a pair of colors instead of an array of unknown length.
 */
const night = [palette['blue-7'], palette['blue-9']] as const;

/** The logo as on the home screen of a phone. */
export function AppIcon({ size }: { size: number }) {
  return (
    <View
      width={size}
      height={size}
      borderWidth={1}
      borderColor="border-hightlight"
      overflow="hidden"
      style={{ borderRadius: size * 0.26 }}
    >
      <LinearGradient
        colors={night}
        start={{ x: 0.2, y: 0 }}
        end={{ x: 0.8, y: 1 }}
        style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}
      >
        <KestrelLogo size={size * 0.72} />
      </LinearGradient>
    </View>
  );
}
