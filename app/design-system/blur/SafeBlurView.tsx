import { device } from 'app/platform/device';
import { BlurView } from 'expo-blur';
import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import { ReanimatedView, type ReanimatedViewProps, View } from '../base/View';

const TINTS = { dark: 'dark', extraDark: 'systemThickMaterialDark' } as const;

/** What the blur kit's strength (1 to 100) is for one step of ours. */
const STRENGTH_PER_AMOUNT = 4;

export type SafeBlurViewProps = Omit<ViewProps, 'style'> & {
  blurType?: keyof typeof TINTS;
  blurAmount?: number;
  /** Properties of the outer box. Its background colour also paints the surface on Android. */
  containerProps?: ReanimatedViewProps;
  style?: StyleProp<ViewStyle>;
};

/** Fills its parent with a blur of what lies behind it, or on Android with a plain surface. */
export function SafeBlurView({
  blurType = 'dark',
  blurAmount = 5,
  containerProps,
  style,
  ...props
}: SafeBlurViewProps) {
  return (
    <ReanimatedView
      backgroundColor="transparent"
      position="absolute"
      right={0}
      bottom={0}
      left={0}
      top={device.isAndroid ? -1 : 0}
      {...containerProps}
      overflow="hidden"
    >
      {device.isAndroid ? (
        <View flex={1} backgroundColor={containerProps?.backgroundColor ?? 'surface-default'} />
      ) : (
        <BlurView
          tint={TINTS[blurType]}
          intensity={Math.min(blurAmount * STRENGTH_PER_AMOUNT, 100)}
          style={[{ flex: 1 }, style]}
          {...props}
        />
      )}
    </ReanimatedView>
  );
}
