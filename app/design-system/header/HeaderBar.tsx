/*
 * Draws a bar with a back button, an optional title and an optional text button, over a blur that
 * fades in with scrolling. The scroll offset is turned into one animated opacity, which the blur
 * always uses and the title and bottom line use only if they start hidden. The buttons don't fade,
 * so the way back is there at every offset.
 */
import { useNavigation } from '@react-navigation/native';
import { device } from 'app/platform/device';
import { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ReanimatedText, Text } from '../base/Text';
import { ReanimatedView, View, type ViewProps } from '../base/View';
import { SafeBlurView } from '../blur/SafeBlurView';
import appLabels from '../labels/appLabels';
import { StyledTouchableOpacity } from '../touchable/StyledTouchableOpacity';
import { BackIcon } from './HeaderButton';
import { getHeaderTopSpace } from './ScreenHeader';
import { getFadedOpacity, type ScrollOffset } from './scrollFade';

type HeaderBarProps = Omit<ViewProps, 'children'> & {
  /**
   * An empty title is treated like a missing one: no heading is rendered.
   */
  title?: string;
  /**
   * Drives the fade. Without it the offset counts as 0, so the blur stays transparent.
   */
  translateValue?: ScrollOffset;
  /** Whether the title shows before anything is scrolled. */
  isVisibleOnTop?: boolean;
  /**
   * Gives the line under the row a height of 1 instead of 0.
   */
  isShowHeaderLine?: boolean;
  /**
   * Shows the text button at the right. It is positioned absolutely, so it takes no width from the
   * title.
   */
  isManageWallet?: boolean;
  onManangeWallet?: () => void;
};

/** The scroll offset at which the bar is fully visible. */
export const getHeaderBarFadeEnd = (topInset: number): number => Math.max(119, topInset + 78) - 32;

/** The header of the settings screens. */
export function HeaderBar({
  title,
  translateValue,
  isVisibleOnTop = true,
  isShowHeaderLine = false,
  isManageWallet = false,
  onManangeWallet,
  ...props
}: HeaderBarProps) {
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  // An inset of 47 gives max(119, 125) − 32 = 93. Up to an inset of 41 the result stays at 87.
  const fadeEnd = getHeaderBarFadeEnd(top);
  // Reads the shared value inside the worklet, so scrolling changes the opacity without rendering
  // the component again.
  const fadeIn = useAnimatedStyle(() => ({
    opacity: getFadedOpacity(translateValue?.value ?? 0, 0, fadeEnd),
  }));
  // Undefined leaves the title and the line fully opaque from the start.
  const fadeWithBar = isVisibleOnTop ? undefined : fadeIn;

  // The caller's style comes last in the list, so a `paddingTop` in it replaces the computed one.
  return (
    <View
      zIndex={2}
      {...props}
      style={[{ paddingTop: getHeaderTopSpace(top, device.isIOS) }, props.style]}
    >
      <SafeBlurView blurType="extraDark" blurAmount={15} containerProps={{ style: fadeIn }} />
      <View flexDirection="row" alignItems="center" mb="8">
        <StyledTouchableOpacity
          ml="20"
          // Keeps the button above the title, which overlaps its touch area.
          zIndex={1}
          accessibilityLabel={appLabels.common.back}
          onPress={() => navigation.goBack()}
        >
          <BackIcon />
        </StyledTouchableOpacity>
        {title ? (
          <ReanimatedText
            role="heading"
            variant="body-m-strong"
            flex={1}
            textAlign="center"
            numberOfLines={1}
            ellipsizeMode="middle"
            style={[{ marginRight: 42 }, fadeWithBar]}
          >
            {title}
          </ReanimatedText>
        ) : null}
        {isManageWallet && (
          <StyledTouchableOpacity position="absolute" right={24} onPress={onManangeWallet}>
            <Text variant="body-m-strong" color="text-on-secondary-plain">
              {appLabels.manageWallet.manageBtn}
            </Text>
          </StyledTouchableOpacity>
        )}
      </View>
      <ReanimatedView
        height={isShowHeaderLine ? 1 : 0}
        backgroundColor="border-default"
        style={fadeWithBar}
      />
    </View>
  );
}
