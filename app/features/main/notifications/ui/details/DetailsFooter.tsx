/*
 * Lays the buttons over the bottom edge of the screen, and fades and slides them out when they are
 * to hide. The outer view stays in place, reports its layout and follows the focus, while the
 * inner one moves. The caller turns the reported layout into `height`, which comes back as the
 * distance of the slide.
 */
import { Button } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { FadeIn, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { NotificationDetails } from '../../state/notificationsApi';

const ENTERING = FadeIn.delay(500).duration(500);
const SLIDE = { duration: 300 };

interface DetailsFooterProps {
  /**
   * An entry may be undefined and is then skipped.
   */
  buttons: NotificationDetails['primaryBtn'][];
  isHidden: boolean;
  height: number;
  onLayout: (event: LayoutChangeEvent) => void;
  onPress: (url: string) => void;
}

/** The buttons of a news item. While hidden, they appear again as soon as the keyboard focuses one. */
export function DetailsFooter({
  buttons,
  isHidden,
  height,
  onLayout,
  onPress,
}: DetailsFooterProps) {
  const { bottom } = useSafeAreaInsets();
  const [hasFocus, setFocus] = useState(false);
  const isShown = !isHidden || hasFocus;
  // With a height of 120, the hidden footer lies 120 lower and is fully transparent.
  const slide = useAnimatedStyle(() => ({
    opacity: withTiming(isShown ? 1 : 0, SLIDE),
    transform: [{ translateY: withTiming(isShown ? 0 : height, SLIDE) }],
  }));
  // Hidden buttons stay mounted, so that the keyboard can still reach them, but touches go through
  // to the text below.
  return (
    <ReanimatedView
      entering={ENTERING}
      position="absolute"
      left={20}
      right={20}
      bottom={0}
      pointerEvents={isShown ? 'box-none' : 'none'}
      onLayout={onLayout}
      onFocus={() => setFocus(true)}
      onBlur={() => setFocus(false)}
    >
      <ReanimatedView
        pt="16"
        gap="12"
        backgroundColor="background-default"
        style={[{ paddingBottom: Math.max(bottom, 16) }, slide]}
      >
        {buttons.map(
          button =>
            button && (
              <Button key={button.label} onPress={() => onPress(button.callbackUrl)}>
                {button.label}
              </Button>
            ),
        )}
      </ReanimatedView>
    </ReanimatedView>
  );
}
