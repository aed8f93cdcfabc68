import { View, type ViewProps } from '../base/View';
import { SafeBlurView, type SafeBlurViewProps } from '../blur/SafeBlurView';

type BlurredHeaderProps = ViewProps & {
  /** The opacity of the blur, which depends on how far the content is scrolled. */
  backdropStyle: NonNullable<SafeBlurViewProps['containerProps']>['style'];
  blur?: Pick<SafeBlurViewProps, 'blurType' | 'blurAmount'>;
};

export const STRONG_BLUR = { blurType: 'extraDark', blurAmount: 15 } as const;

/** Lies over a screen's content and blurs what scrolls under it. */
export const BlurredHeader = ({ backdropStyle, blur, children, ...props }: BlurredHeaderProps) => (
  <View position="absolute" top={0} left={0} right={0} zIndex={1} {...props}>
    <SafeBlurView {...blur} containerProps={{ style: backdropStyle }} />
    {children}
  </View>
);
