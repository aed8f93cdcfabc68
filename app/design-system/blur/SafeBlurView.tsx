import { device } from 'app/platform/device';
import { ReanimatedView, type ReanimatedViewProps, View } from '../base/View';
import { Blur } from './Blur';
import type { BlurProps } from './BlurProps';

/** The `blurAmount` that gives the strongest blur. */
const FULL_AMOUNT = 25;

export interface SafeBlurViewProps {
  blurType?: BlurProps['type'];
  blurAmount?: number;
  /** Properties of the outer box. Its background colour also paints the surface on Android. */
  containerProps?: ReanimatedViewProps;
}

/** Fills its parent and blurs what is behind it. On Android it is a plain surface instead. */
export function SafeBlurView({
  blurType = 'dark',
  blurAmount = 5,
  containerProps,
}: SafeBlurViewProps) {
  const box = {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    top: device.isAndroid ? -1 : 0,
    backgroundColor: 'transparent',
    ...containerProps,
    overflow: 'hidden',
  } as const;
  return device.isAndroid ? (
    <ReanimatedView {...box}>
      <View flex={1} backgroundColor={containerProps?.backgroundColor ?? 'surface-default'} />
    </ReanimatedView>
  ) : (
    <Blur {...box} type={blurType} strength={Math.min(blurAmount / FULL_AMOUNT, 1)} />
  );
}
