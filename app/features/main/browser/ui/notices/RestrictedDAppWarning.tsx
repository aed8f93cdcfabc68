/*
 * Fills the space of a restricted page with a soft glow and a notice card on top. The glow is
 * drawn first and positioned absolutely, so it lies behind the card and doesn't shift it.
 */
import { View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { useId } from 'react';
import { StyleSheet } from 'react-native';
import { Defs, RadialGradient, Rect, Stop, Svg } from 'react-native-svg';
import { NoticeCard } from './NoticeCard';
import { ForbiddenPage } from './pictures';

const texts = appLabels.restrictedDApps;

/** Covers a site that is on the server's list of restricted sites. */
export const RestrictedDAppWarning = () => (
  <View flex={1}>
    <Glow />
    <NoticeCard Picture={ForbiddenPage} title={texts.title} text={texts.description} />
  </View>
);

function Glow() {
  const { colors } = useSorrel();
  // The gradient is looked up by its id, so each mounted glow needs one of its own.
  const id = useId();
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
      <Defs>
        <RadialGradient id={id} cx="0.5" cy="0.2" r="0.8">
          <Stop offset="0" stopColor={colors['blue-8']} />
          <Stop offset="1" stopColor={colors['blue-8']} stopOpacity="0" />
        </RadialGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
}
