import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SafeBlurViewProps } from '../blur/SafeBlurView';
import { BlurredHeader } from './BlurredHeader';
import { ScreenHeader, type ScreenHeaderProps } from './ScreenHeader';
import { type ScrollOffset, useBackdropStyle } from './scrollFade';

/** Without the safe area above the header. */
export const ADAPTIVE_HEADER_HEIGHT = 36;

export const useAdaptiveHeaderHeight = (): number =>
  ADAPTIVE_HEADER_HEIGHT + useSafeAreaInsets().top;

/** The header's height, and a padding that makes the content start below the header. */
export function useAvoidAdaptiveHeader(extraSpace = 8): [number, { paddingTop: number }] {
  const height = useAdaptiveHeaderHeight();
  return [height, { paddingTop: height + extraSpace }];
}

type AdaptiveHeaderProps = ScreenHeaderProps & {
  contentOffset?: ScrollOffset;
  /** Renders the header's content in place of the title and the back button. */
  renderHeader?: () => ReactNode;
  containerHeight?: number;
  blur?: Pick<SafeBlurViewProps, 'blurType' | 'blurAmount'>;
};

/** A header that lies over scrolling content. Its backdrop fades in once content is behind it. */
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
      // Moves the row up into the top inset. Without an inset, the row would be cut off.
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
