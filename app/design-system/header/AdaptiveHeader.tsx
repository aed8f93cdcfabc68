import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SafeBlurViewProps } from '../blur/SafeBlurView';
import { BlurredHeader } from './BlurredHeader';
import { ScreenHeader, type ScreenHeaderProps } from './ScreenHeader';
import { type ScrollOffset, useBackdropStyle } from './scrollFade';

/** Without the safe area above it. */
export const ADAPTIVE_HEADER_HEIGHT = 36;

export const useAdaptiveHeaderHeight = (): number =>
  ADAPTIVE_HEADER_HEIGHT + useSafeAreaInsets().top;

/** The header's height, and a style that lets the content under it start below it. */
export function useAvoidAdaptiveHeader(extraSpace = 8): [number, { paddingTop: number }] {
  const height = useAdaptiveHeaderHeight();
  return [height, { paddingTop: height + extraSpace }];
}

type AdaptiveHeaderProps = ScreenHeaderProps & {
  contentOffset?: ScrollOffset;
  /** Draws the content of the header in place of a title and the way back. */
  renderHeader?: () => ReactNode;
  containerHeight?: number;
  /** How much the backdrop hides of what is behind it. */
  blur?: Pick<SafeBlurViewProps, 'blurType' | 'blurAmount'>;
};

/** Lies over scrolling content; its backdrop appears once content is behind it. */
export function AdaptiveHeader({
  contentOffset,
  renderHeader,
  containerHeight,
  blur,
  ...props
}: AdaptiveHeaderProps) {
  const { top } = useSafeAreaInsets();
  const height = useAdaptiveHeaderHeight();
  const navigation = useNavigation();
  return (
    <BlurredHeader
      backdropStyle={useBackdropStyle(contentOffset)}
      blur={blur}
      height={containerHeight ?? height}
      justifyContent="flex-end"
      // The row reaches up into the inset by this much; without an inset it would be cut off.
      style={{ paddingBottom: Math.min(8, top) }}
    >
      {renderHeader ? (
        renderHeader()
      ) : (
        <ScreenHeader onPressPrefixButton={() => navigation.goBack()} {...props} />
      )}
    </BlurredHeader>
  );
}
